import type { BleCharacteristic } from '../../plugins/bluetooth_le/bluetooth_le';
import { showToast } from '../kit/dialogs/toast';
import { Log } from '../kit/log';
import type { replace } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { BluetoothStateUtils } from './bluetooth_state_utils';
import { LowEnergyAccessory } from './low_energy_accessory';

/** What the connect sheet shows of an accessory, and the page that it leads to. */
export interface DeviceCardConfig {
  title: string;
  image: string;
  openPage(open: typeof replace): void;
}

/** A Bluetooth Low Energy accessory that the user finds and connects in the common connect sheet. */
export abstract class BluetoothModel extends LowEnergyAccessory {
  /** Percent; -1 until the accessory has told it. */
  battery = -1;
  batteryCharacteristic?: BleCharacteristic;

  /** It leaves to come back in another mode, and a sheet of its own says so. */
  modeSwitching = false;

  protected override readonly tag: string = 'BluetoothModel';
  private filters: string[] = [];
  /** The names that the open connect sheet looks for. */
  private wanted?: string[];

  abstract get cardConfig(): DeviceCardConfig;

  get isConnected() {
    return this.connected && BluetoothStateUtils.bleEnable;
  }

  /** An accessory of this kind is one whose advertised name contains one of these. */
  setFilters(names: string[]) {
    this.filters = names;
  }

  /** Lets the user find and connect an accessory in the connect sheet. Ends with the sheet. */
  async startScan(names = this.filters) {
    const isOpen = this.wanted !== undefined;
    this.wanted = names;
    if (isOpen) return;
    try {
      const { mayScan, showConnect } = await import('./show_connect');
      if (!(await mayScan())) return;
      this.search();
      await showConnect(this).finally(() => this.endSearch());
    } catch (error) {
      Log.i(this.tag, `startScan error ${error}`);
      showToast(S.timeoutConnectError);
    } finally {
      this.wanted = undefined;
    }
  }

  override endSearch() {
    this.wanted = undefined;
    super.endSearch();
  }

  async readCharacteristic(characteristic?: BleCharacteristic) {
    return this.reachable(characteristic).read();
  }

  /** Never rejects: answers whether the phone has sent the value. */
  async writeCharacteristic(
    characteristic: BleCharacteristic | undefined,
    values: number[],
    { withoutResponse = true } = {},
  ) {
    try {
      await this.reachable(characteristic).write(values, { withoutResponse });
      return true;
    } catch (error) {
      Log.i(this.tag, `写入报错 ${error} \nerror cmd:${values}`);
      return false;
    }
  }

  async readBattery() {
    if (this.batteryCharacteristic) {
      const [level] = await this.readCharacteristic(this.batteryCharacteristic);
      this.battery = level ?? this.battery;
      this.notifyListeners();
      Log.i(this.tag, `battery ${this.battery}`);
    }
    return this.battery;
  }

  protected get names() {
    return this.wanted ?? this.filters;
  }

  private reachable(characteristic?: BleCharacteristic) {
    if (!this.connected) throw new Error('device not connect');
    if (!characteristic) throw new Error('characteristic is null');
    return characteristic;
  }
}
