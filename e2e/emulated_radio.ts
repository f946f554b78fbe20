import type { Browser, CDPSession, Page } from '@playwright/test';
import type { LeAccessory, LeCharacteristic } from '../simulator/phone/simulated_link';

/** Without this descriptor a characteristic can't notify. */
const descriptorUuid = '00002902-0000-1000-8000-00805f9b34fb';

const base64 = (bytes: ArrayLike<number>) => Buffer.from(Array.from(bytes)).toString('base64');

/** The connection, or the page, has ended meanwhile. */
const tooLate = () => {};

interface Listener extends EventTarget {
  uuid: string;
  startNotifications(): Promise<unknown>;
}
declare const BluetoothRemoteGATTCharacteristic: { prototype: Listener };

/** In the page: an emulated device can't notify, so the page's own objects are told its values. */
function keepListeners() {
  if (origin === 'null') return; // No page of the app.
  const listeners: Record<string, Listener> = {};
  const { prototype } = BluetoothRemoteGATTCharacteristic;
  const { startNotifications } = prototype;
  prototype.startNotifications = function () {
    listeners[this.uuid] = this;
    return startNotifications.call(this);
  };
  const tell = (uuid: string, bytes: number[]) => {
    const value = new DataView(Uint8Array.from(bytes).buffer);
    const listener = listeners[uuid];
    if (!listener) return;
    Object.defineProperty(listener, 'value', { value, configurable: true });
    listener.dispatchEvent(new Event('characteristicvaluechanged'));
  };
  Object.assign(globalThis, { tell });
}

/** The browser's emulated radio with one accessory in reach, which answers as a simulated one does. */
export class EmulatedRadio {
  private readonly ways = new Map<string, LeCharacteristic>();

  private constructor(
    private readonly radio: CDPSession,
    private readonly chooser: CDPSession,
    private readonly accessory: LeAccessory,
    private readonly page: Page,
  ) {
    radio.on('BluetoothEmulation.gattOperationReceived', ({ type }) =>
      this.connect(type).catch(tooLate),
    );
    radio.on('BluetoothEmulation.characteristicOperationReceived', async (operation) => {
      const { characteristicId, type, data = '' } = operation;
      const { read, write, writeWithoutResponse } = this.ways.get(characteristicId) ?? {};
      const held = type === 'read' && read ? base64(read()) : undefined;
      const answer = { characteristicId, type, code: 0, data: held };
      await radio
        .send('BluetoothEmulation.simulateCharacteristicOperationResponse', answer)
        .catch(tooLate);
      const frame = Buffer.from(data, 'base64');
      if (type === 'write') (writeWithoutResponse ?? write)?.(frame);
    });
  }

  /** Comes before the page is loaded. */
  static async open(browser: Browser, page: Page, accessory: LeAccessory) {
    const chooser = await page.context().newCDPSession(page);
    await chooser.send('DeviceAccess.enable');
    const emulated = new EmulatedRadio(
      await browser.newBrowserCDPSession(),
      chooser,
      accessory,
      page,
    );
    await page.addInitScript(keepListeners);
    for (const characteristics of Object.values(accessory.services))
      for (const [uuid, { notify }] of Object.entries(characteristics))
        notify?.subscribe((bytes) =>
          page.evaluate(`tell('${uuid}', [${Array.from(bytes)}])`).catch(tooLate),
        );
    return emulated;
  }

  /** The radio goes off with each page that is left. */
  async switchOn() {
    const { address, name, services } = this.accessory;
    await this.radio.send('BluetoothEmulation.disable');
    await this.radio.send('BluetoothEmulation.enable', { state: 'powered-on', leSupported: true });
    await this.radio.send('BluetoothEmulation.simulatePreconnectedPeripheral', {
      address,
      name,
      manufacturerData: [],
      knownServiceUuids: Object.keys(services),
    });
  }

  /** Leaves the browser to the next road. It would end with a request that is under way. */
  async close() {
    await this.page.goto('about:blank');
    await this.radio.send('BluetoothEmulation.disable');
  }

  /** Lets the page hear the accessory. Without one of these values the emulation would end. */
  advertise() {
    const { address, manufacturerData = {} } = this.accessory;
    const data = Object.entries(manufacturerData).map(([key, bytes]) => ({
      key: Number(key),
      data: base64(bytes),
    }));
    const scanRecord = { name: '', uuids: [], appearance: 0, txPower: 0, manufacturerData: data };
    const entry = { deviceAddress: address, rssi: -50, scanRecord };
    return this.radio.send('BluetoothEmulation.simulateAdvertisement', { entry });
  }

  drop() {
    const { address } = this.accessory;
    return this.radio.send('BluetoothEmulation.simulateGATTDisconnection', { address });
  }

  /** Chooses the accessory in the browser's chooser, which opens meanwhile, or closes that. */
  async answer(choice: 'choose' | 'close') {
    const { id, devices } = await new Promise<{ id: string; devices: { id: string }[] }>((tell) =>
      this.chooser.on('DeviceAccess.deviceRequestPrompted', (prompt) => {
        if (prompt.devices.length) tell(prompt);
      }),
    );
    // An answer that comes at once is lost.
    await new Promise((later) => setTimeout(later, 800));
    if (choice === 'close') await this.chooser.send('DeviceAccess.cancelPrompt', { id });
    else
      await this.chooser.send('DeviceAccess.selectPrompt', { id, deviceId: devices[0]?.id ?? '' });
  }

  private async connect(type: 'connection' | 'discovery') {
    const { address } = this.accessory;
    if (type === 'discovery') await this.addServices();
    const answer = { address, type, code: 0 };
    await this.radio.send('BluetoothEmulation.simulateGATTOperationResponse', answer);
  }

  /** The services go with each connection. */
  private async addServices() {
    const { address, services } = this.accessory;
    for (const [serviceUuid, characteristics] of Object.entries(services)) {
      const service = { address, serviceUuid };
      const { serviceId } = await this.radio.send('BluetoothEmulation.addService', service);
      for (const [characteristicUuid, ways] of Object.entries(characteristics)) {
        const properties = Object.fromEntries(Object.keys(ways).map((way) => [way, true]));
        const { characteristicId } = await this.radio.send('BluetoothEmulation.addCharacteristic', {
          serviceId,
          characteristicUuid,
          properties,
        });
        this.ways.set(characteristicId, ways);
        const descriptor = { characteristicId, descriptorUuid };
        await this.radio.send('BluetoothEmulation.addDescriptor', descriptor);
      }
    }
  }
}
