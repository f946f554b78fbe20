/** What the phone uses of the browser's Bluetooth, which the types of the DOM leave out. */
interface BluetoothCharacteristic {
  uuid: string;
  properties: Record<'read' | 'write' | 'writeWithoutResponse' | 'notify', boolean>;
  value: DataView;
  oncharacteristicvaluechanged: (() => void) | null;
  startNotifications(): Promise<unknown>;
  stopNotifications(): Promise<unknown>;
  readValue(): Promise<DataView>;
  writeValueWithResponse(value: Uint8Array): Promise<void>;
  writeValueWithoutResponse(value: Uint8Array): Promise<void>;
}

interface BluetoothService {
  uuid: string;
  getCharacteristics(): Promise<BluetoothCharacteristic[]>;
}

interface BluetoothDevice extends EventTarget {
  id: string;
  name?: string;
  gatt: {
    connect(): Promise<unknown>;
    disconnect(): void;
    getPrimaryServices(): Promise<BluetoothService[]>;
  };
  /** Many browsers lack it. */
  watchAdvertisements?(options: { signal: AbortSignal }): Promise<void>;
}

interface BluetoothAdvertisingEvent extends Event {
  rssi: number;
  manufacturerData: Map<number, DataView>;
}

interface ManufacturerFilter {
  companyIdentifier: number;
  dataPrefix: Uint8Array;
  /** The bits of the data that count. */
  mask: Uint8Array;
}

interface Bluetooth {
  requestDevice(wanted: {
    filters: { namePrefix?: string; manufacturerData?: ManufacturerFilter[] }[];
    optionalServices: string[];
    optionalManufacturerData: number[];
  }): Promise<BluetoothDevice>;
  /** Many browsers lack it. */
  getDevices?(): Promise<BluetoothDevice[]>;
}

interface Navigator {
  bluetooth?: Bluetooth;
}
