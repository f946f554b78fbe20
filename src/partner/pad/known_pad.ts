import { ChangeNotifier } from '../../app/kit/change_notifier';
import type { Device } from './devices';
import { say } from './pad_connection';

/** What a pad has told of itself. */
export class KnownPad extends ChangeNotifier {
  /** The number of the pad's protocol; 0 until it is known. */
  zkmVersion = 0;
  devUuid = '';
  firmwareVersion = '';
  battery = '';
  isXinput = false;
  /** 0 for 1000 reports a second, 1 for 500, 2 for 250. */
  dpiLevel = 0;
  /** The configuration that the pad told last, asked or not. It is replaced, never changed. */
  record: readonly number[] = [];
  motorSpeedIdx = 0;
  turboSpeedIdx = 0;

  constructor(readonly curDevice: Device = 'devNone') {
    super();
  }

  get configLength() {
    return this.record.length;
  }

  /** The length of a full packet. */
  get subpackageLength() {
    if (this.curDevice === 'devPrismo2') return 20;
    return this.zkmVersion < 54 ? 48 : 72;
  }

  /** The length of a macro's step. */
  get macrosItemLen() {
    say(`现在的机型：Device.${this.curDevice}`);
    if (this.zkmVersion < 49) return 7;
    return this.zkmVersion < 53 ? 6 : 10;
  }

  /** Tells the listeners, if anything is new. Answers whether it is. */
  protected keep(values: Partial<KnownPad>) {
    const isNew = Object.entries(values).some(([name, value]) => Reflect.get(this, name) !== value);
    Object.assign(this, values);
    if (isNew) this.notifyListeners();
    return isNew;
  }
}
