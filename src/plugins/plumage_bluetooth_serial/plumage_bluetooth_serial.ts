import { switchMap } from 'rxjs';
import { searchRounds } from '../bluetooth_serial/bluetooth_serial';
import { eventChannel, eventsAfter, MethodChannel } from '../channel';

/** A headset that is bonded, was found, or has connected or dropped. */
export interface StaticBluetoothDevice {
  /** As the headset calls itself, whatever the user calls it in the phone's settings. */
  name: string | null;
  address: string;
  isConnected: boolean;
  /** Of its firmware. */
  version?: string | null;
  /** In percent. */
  battery?: number | null;
  /** The headset is ready for commands. */
  check?: boolean | null;
}

/** What a headset has sent. */
export interface ResponseBean {
  /** Whether the phone finds it sound. */
  state: boolean | null;
  msg: string | null;
  data: Uint8Array | null;
}

/** How an update stands. */
export interface OtaState {
  /** 0 it runs, 1 it has succeeded, 2 it has failed. */
  otaState: number | null;
  /** In percent. */
  otaProgress: number | null;
}

type Address = { address: string };

export type PlumageSerialMethods = {
  getBondedDevices(): StaticBluetoothDevice[];
  /** Also connects it: `connectState` and `deviceInfo` tell when it is there. */
  bondDevice(args: Address): boolean;
  removeDeviceBond(args: Address): boolean;
  /** Begins anew where a search still runs. */
  startDiscovery(): void;
  cancelDiscovery(): void;
  /**
   * Opens the way for commands, and answers its id. `deviceInfo` then tells of the headset, also of
   * one that was connected before.
   */
  connect(args: Address): number;
  /** Brings back a headset that has left to change its mode. */
  connect_link(args: Address): boolean;
  write(args: Address & { bytes: Uint8Array }): void;
  startOta(args: Address & { filePath: string }): void;
};

type PlumageSerialCalls = {
  /** The phone itself asks the user. */
  handlePairingRequest(): null;
};

const channel = new MethodChannel<PlumageSerialMethods, PlumageSerialCalls>(
  'plumage_bluetooth_serial/methods',
);
const events = <Event>(name: string) => eventChannel<Event>(`plumage_bluetooth_serial/${name}`);

/** Classic Bluetooth as gaming headsets need it. */
export const plumageBluetoothSerial = {
  getBondedDevices: () => channel.invoke('getBondedDevices'),
  bondDeviceAtAddress(address: string) {
    channel.answer({ handlePairingRequest: () => null });
    return channel.invoke('bondDevice', { address });
  },
  removeDeviceBondWithAddress: (address: string) => channel.invoke('removeDeviceBond', { address }),
  cancelDiscovery: () => channel.invoke('cancelDiscovery'),
  connectDeviceByRealtek: (address: string) => channel.invoke('connect', { address }),
  connectLink: (address: string) => channel.invoke('connect_link', { address }),
  writeData: (address: string, bytes: Uint8Array) => channel.invoke('write', { address, bytes }),

  read: events<ResponseBean>('read'),
  /** A connected headset, once the phone has examined it. */
  deviceInfo: events<StaticBluetoothDevice>('deviceInfo'),
  onConnectStateChanged: events<StaticBluetoothDevice>('connectState'),
  onDisConnectStateChanged: events<StaticBluetoothDevice>('disconnectState'),
  /** Of the adapter. */
  onStateChanged: events<number>('state'),
  /** Searches as long as someone listens; then `cancelDiscovery` ends the phone's search. */
  discoveryDevice: searchRounds.pipe(
    switchMap(() =>
      eventsAfter<StaticBluetoothDevice>(
        () => channel.invoke('startDiscovery'),
        'plumage_bluetooth_serial/discovery',
      ),
    ),
  ),

  /** Writes a firmware into the headset. It starts when someone listens, and can't be stopped. */
  ota: (address: string, filePath: string) =>
    eventsAfter<OtaState>(
      () => channel.invoke('startOta', { address, filePath }),
      'plumage_bluetooth_serial/ota',
    ),
};
