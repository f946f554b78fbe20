import type { Browser, CDPSession, Page } from '@playwright/test';
import { coolerTypes } from '../simulator/accessories/coolers/cooler_types';
import { PhoneCooler } from '../simulator/accessories/coolers/phone_cooler';
import { memoryTexts } from '../simulator/phone/storage';

const address = '09:09:09:09:09:09';
/** Without this descriptor a characteristic can't notify. */
const descriptorUuid = '00002902-0000-1000-8000-00805f9b34fb';

/** The connection, or the page, has ended meanwhile. */
const tooLate = () => {};

interface Listener extends EventTarget {
  uuid: string;
  startNotifications(): Promise<unknown>;
}
declare const BluetoothRemoteGATTCharacteristic: { prototype: Listener };

/** In the page: an emulated device can't notify, so the page's own objects are told its values. */
function keepListeners() {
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

/** The browser's emulated radio with one cooler in reach, which answers as a simulated one does. */
export class EmulatedRadio {
  readonly cooler = new PhoneCooler(
    coolerTypes[0] as (typeof coolerTypes)[0],
    address,
    memoryTexts(),
  );
  private readonly ways = new Map<string, PhoneCooler['services'][string][string]>();

  private constructor(
    private readonly radio: CDPSession,
    private readonly chooser: CDPSession,
  ) {
    radio.on('BluetoothEmulation.gattOperationReceived', async ({ type }) => {
      if (type === 'discovery') await this.addServices();
      const answer = { address, type, code: 0 };
      await radio.send('BluetoothEmulation.simulateGATTOperationResponse', answer);
    });
    radio.on('BluetoothEmulation.characteristicOperationReceived', async (operation) => {
      const { characteristicId, type, data = '' } = operation;
      const answer = { characteristicId, type, code: 0 };
      await radio
        .send('BluetoothEmulation.simulateCharacteristicOperationResponse', answer)
        .catch(tooLate);
      const frame = Buffer.from(data, 'base64');
      if (type === 'write') this.ways.get(characteristicId)?.writeWithoutResponse?.(frame);
    });
  }

  /** Comes before the page is loaded. */
  static async open(browser: Browser, page: Page) {
    const chooser = await page.context().newCDPSession(page);
    await chooser.send('DeviceAccess.enable');
    const emulated = new EmulatedRadio(await browser.newBrowserCDPSession(), chooser);
    await page.addInitScript(keepListeners);
    for (const characteristics of Object.values(emulated.cooler.services))
      for (const [uuid, { notify }] of Object.entries(characteristics))
        notify?.subscribe((bytes) => page.evaluate(`tell('${uuid}', [${Array.from(bytes)}])`));
    return emulated;
  }

  /** The radio goes off with each page that is left. */
  async switchOn() {
    const { name, services } = this.cooler;
    await this.radio.send('BluetoothEmulation.disable');
    await this.radio.send('BluetoothEmulation.enable', { state: 'powered-on', leSupported: true });
    await this.radio.send('BluetoothEmulation.simulatePreconnectedPeripheral', {
      address,
      name,
      manufacturerData: [],
      knownServiceUuids: Object.keys(services),
    });
  }

  /** Lets the page hear the cooler. Without one of these values the emulation would end. */
  advertise() {
    const scanRecord = { name: '', uuids: [], appearance: 0, txPower: 0, manufacturerData: [] };
    const entry = { deviceAddress: address, rssi: -50, scanRecord };
    return this.radio.send('BluetoothEmulation.simulateAdvertisement', { entry });
  }

  drop() {
    return this.radio.send('BluetoothEmulation.simulateGATTDisconnection', { address });
  }

  /** Chooses the cooler in the browser's chooser, which opens meanwhile, or closes that. */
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

  /** The services go with each connection. */
  private async addServices() {
    for (const [serviceUuid, characteristics] of Object.entries(this.cooler.services)) {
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
