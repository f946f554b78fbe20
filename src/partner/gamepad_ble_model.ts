import { LowEnergyAccessory } from '../app/bluetooth/low_energy_accessory';
import { once } from '../app/kit/once';
import type { BleDevice } from '../plugins/bluetooth_le/bluetooth_le';
import { advertisedNames, type Device, deviceCalled, type KnownDevice } from './pad/devices';
import type { Pad } from './pad/pad';

/** Finds and connects the partner's pads, one at a time. What is said to a pad lies in its `Pad`. */
export class GamepadBleModel extends LowEnergyAccessory {
  /** The connected pad, once its code has come. A pad that has gone stays here, closed, until the next. */
  pad?: Pad;
  protected override readonly tag = 'GamepadBleModel';
  protected override readonly offersFirst = true;
  /** The one that the user looks for. */
  private wanted?: KnownDevice;

  /** The connected pad, or the one that the user looks for, or else the last one. */
  get curDevice(): Device {
    return (!this.connected && this.wanted) || deviceCalled(this.deviceName);
  }

  /** Looks for a pad for the user, until `endSearch`. */
  lookFor(device: KnownDevice) {
    this.wanted = device;
    this.search();
  }

  /** Goes on looking for it, unless the search has ended. */
  lookOn() {
    if (this.wanted) void this.seek();
  }

  override endSearch() {
    this.wanted = undefined;
    super.endSearch();
  }

  protected get names() {
    return this.wanted ? [advertisedNames[this.wanted]] : Object.values(advertisedNames);
  }

  /** What is being edited waits for its own pad, though another one may be on. */
  protected override mayReturn(device: BleDevice) {
    const isOther = this.pad?.isAway && this.pad.device?.remoteId !== device.remoteId;
    return !isOther && super.mayReturn(device);
  }

  protected override async onServicesDiscovered(device: BleDevice) {
    const { Pad } = await import('./pad/pad');
    if (this.device !== device) return;
    // One that was away comes back to what is being edited.
    if (!this.pad?.isAway || this.pad.device?.remoteId !== device.remoteId) {
      this.pad?.close();
      this.pad = new Pad(this.curDevice);
    }
    this.notifyListeners();
    await this.pad.open(device);
  }

  protected override connectStatChange(connected: boolean) {
    if (!connected) this.pad?.drop();
  }
}

export const gamepadBleModel = once(() => new GamepadBleModel());
