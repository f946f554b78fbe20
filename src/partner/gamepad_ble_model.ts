import { ChangeNotifier } from '../app/kit/change_notifier';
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
