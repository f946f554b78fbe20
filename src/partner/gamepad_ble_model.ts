import { ChangeNotifier } from '../app/kit/change_notifier';
import { once } from '../app/kit/once';
import type { ConnectionState } from '../plugins/bluetooth_le/bluetooth_le';

/** The partner pad as the screens see it. */
export class GamepadBleModel extends ChangeNotifier {
  private static made?: GamepadBleModel;

  static get instance() {
    GamepadBleModel.made ??= new GamepadBleModel();
    return GamepadBleModel.made;
  }

  connectionState: ConnectionState = 'disconnected';
}

export const gamepadBleModel = once(() => GamepadBleModel.instance);
