import { BlePlugin } from '../../plugins/bluetooth_le/ble_plugin';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import type { BluetoothDeviceBean } from '../bluetooth/bluetooth_device_bean';
import { LowEnergyAccessory } from '../bluetooth/low_energy_accessory';
import { type BaseDeviceBean, EarbudsModel } from './earbuds_model';
import { lastVolume } from './last_volume';
import type { LowEnergyEarbudsLink } from './links/low_energy_earbuds_link';
import type { PeripheralState } from './peripheral_state';

const CONNECT_LIMIT = 10_000;
const CONNECT_DELAY = 1000;
const VOLUME_DELAY = 200;

/** What earbuds tell while they advertise, and the name under which they are remembered. */
export type Advertised = Omit<BluetoothDeviceBean, 'address' | 'bleDevice'>;

interface Family {
  name: string;
  describe(device: BleDevice): Advertised | undefined;
  open(device: BleDevice): Promise<void>;
  close(): void;
}

/** Finds, connects and follows the earbuds of a family. */
class EarbudsConnection extends LowEnergyAccessory {
  protected override readonly connectLimit = CONNECT_LIMIT;
  protected override readonly connectDelay = CONNECT_DELAY;
  protected override readonly offersFirst = true;

  constructor(private readonly family: Family) {
    super();
  }

  protected get names() {
    return [this.family.name];
  }

  protected override nameOf(device: BleDevice) {
    return this.family.describe(device)?.name ?? '';
  }

  protected override onServicesDiscovered(device: BleDevice) {
    return this.family.open(device);
  }

  protected override connectStatChange(connected: boolean) {
    if (!connected) this.family.close();
  }
}

interface VolumeBean extends BaseDeviceBean {
  /** The volume of the prompts; -1 until it is told. */
  voiceVolume: number;
}

/** Earbuds that the phone reaches over Bluetooth Low Energy. */
export abstract class LowEnergyEarbudsModel<Bean extends VolumeBean> extends EarbudsModel<Bean> {
  /** Sends the last volume of a quick series; its callback learns whether it was sent. */
  readonly changeVoiceVolume = lastVolume(VOLUME_DELAY, (voiceVolume) =>
    this.change({ voiceVolume } as Partial<Bean>),
  );
  private link?: LowEnergyEarbudsLink<Bean>;
  private readonly connection: EarbudsConnection;

  constructor(name: string) {
    super();
    this.connection = new EarbudsConnection({
      name,
      describe: (device) => this.describe(device),
      open: (device) => this.open(device),
      close: () => this.link?.close(),
    });
    this.connection.addListener(() => this.mirror());
  }

  get isMissed() {
    return this.connection.isMissed;
  }

  scan() {
    this.connection.search();
  }

  stopScan() {
    this.connection.endSearch();
  }

  /** Connects the earbuds that the scan has found. */
  connect() {
    const { scanDevice } = this.connection;
    if (scanDevice) void this.connection.connect(scanDevice);
  }

  /** Writes the firmware in a file into the earbuds. Answers whether they have taken it. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    const { address } = this;
    const { followLowEnergyUpdate } = await import('./links/follow_low_energy_update');
    const isTaken = await followLowEnergyUpdate(() => this.toOta(path, address), onProgress);
    if (isTaken && this.address === address) this.hasNewFirmware = false;
    return isTaken;
  }

  /** Starts to write the image in a file into one pair only; `BlePlugin` tells how it goes. */
  async toOta(path: string, address = this.address) {
    if (!address || this.connectedDevice?.address !== address)
      throw new Error('device not connect');
    await BlePlugin.startJLOTA(address, path);
  }

  /** The update service knows these versions without their dots. */
  override get updateVersion() {
    return super.updateVersion.replaceAll('.', '');
  }

  /** What an accessory in reach tells; undefined for one of another kind. */
  protected abstract describe(device: BleDevice): Advertised | undefined;

  /** Called once, at the first connection: the link's code comes with it. */
  protected abstract makeLink(): Promise<LowEnergyEarbudsLink<Bean>>;

  /** Shows a new value at once, and answers whether it was sent; `news` is what the earbuds need of it. */
  protected async change(wanted: Partial<Bean>, news = wanted) {
    return (await this.link?.change(wanted, news)) ?? false;
  }

  private async open(device: BleDevice) {
    this.link ??= await this.makeLink();
    if (this.connection.device === device) await this.link.open(device);
  }

  private mirror() {
    const { device, scanDevice } = this.connection;
    this.scanDevice = this.beanOf(scanDevice);
    if (device !== this.connectedDevice?.bleDevice) this.connectedDevice = this.beanOf(device);
    if (device) this.keepOfferFor(device.remoteId);
    this.state = stateOf(this.connection);
    this.notifyListeners();
  }

  private beanOf(device?: BleDevice): BluetoothDeviceBean | undefined {
    const advertised = device && this.describe(device);
    return advertised && { ...advertised, address: device.remoteId, bleDevice: device };
  }
}

function stateOf(connection: EarbudsConnection): PeripheralState {
  const { connected, connectionState, scanning, scanDevice } = connection;
  if (connected) return 'CONNECTED';
  if (connectionState === 'connecting') return 'CONNECTING';
  if (scanning) return 'SCANING';
  return scanDevice ? 'SCANEND' : 'DISCONNECTED';
}
