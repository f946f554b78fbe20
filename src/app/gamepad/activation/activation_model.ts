import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { ChangeNotifier } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { once } from '../../kit/once';

/** What the gamepad needs on phones that don't know it by themselves, as far as the phone has it. */
class ActivationModel extends ChangeNotifier {
  /** Its keys may be drawn over games. */
  hasFloatWindowPermission = false;
  hasAdbPermission = false;
  /** The service that touches the screen for it. */
  isSwitchAppServiceRunning = false;
  /** The service ran when the gamepad left, and goes on when that is back. */
  private isResting = false;
  /** The phone may take longer to end or start the service than the gamepad is gone or there. */
  private work = Promise.resolve();

  get isComplete() {
    const hasService = this.isSwitchAppServiceRunning || this.isResting;
    return this.hasFloatWindowPermission && this.hasAdbPermission && hasService;
  }

  /** Asks the phone. Never rejects: what it can't tell stays as it was. */
  readonly read = async () => {
    try {
      this.hasFloatWindowPermission = await FloatingWindow.checkFloatWindowPermission();
      this.hasAdbPermission = await FloatingWindowGamePad.checkAdbDebugPermission();
      this.isSwitchAppServiceRunning = await FloatingWindowGamePad.checkSwitchAppService();
    } catch (error) {
      log(error);
    }
    this.notifyListeners();
  };

  /** Ends the service while no gamepad is there. */
  rest() {
    this.work = this.work.then(async () => {
      await this.read();
      this.isResting ||= this.isSwitchAppServiceRunning;
      await FloatingWindowGamePad.stopSwitchAppService().catch(log);
      await this.read();
    });
  }

  /** Goes on with a service that rests. */
  resume() {
    this.work = this.work.then(async () => {
      if (!this.isResting) return;
      await FloatingWindowGamePad.startSwitchAppService().catch(log);
      this.isResting = false;
      await this.read();
    });
  }
}

const log = (error: unknown) => Log.i('ActivationModel', error);

export const activationModel = once(() => new ActivationModel());
