import type { LeLink } from './bluetooth_le';
import { BrowserLink } from './browser_link';
import { pause } from './pause';
import { SimulatedLink } from './simulated_link';
import type { SimulatedPhone } from './simulated_phone';

const LISTENING_REST = 2000;

/**
 * The radio of the device that the browser runs on. What is in reach it shows to the user alone, in a
 * chooser that only a tap can open.
 */
export class BrowserRadio {
  private readonly links = new Map<BluetoothDevice, BrowserLink>();
  private listening = new AbortController();

  constructor(
    private readonly phone: SimulatedPhone,
    /** All that are beside the phone. */
    private readonly neighbours: Map<string, LeLink>,
    private readonly add: (link: LeLink) => void,
  ) {}

  /**
   * Lets the user choose a device with one of these names. Without names, the devices are heard that
   * were chosen earlier.
   */
  async find(names?: string[]) {
    this.rest();
    const devices = names ? [await this.choose(names)] : await this.known();
    const { signal } = this.listening;
    for (const device of devices) {
      const link = this.linkTo(device);
      if (!device.watchAdvertisements) link.heard = { rssi: 0 };
      else {
        if (names) link.heard = { rssi: 0, manufacturerData: {} };
        void this.listenTo(device, signal);
      }
    }
  }

  /** Without an adapter a browser refuses, and one may come back. */
  private async listenTo(device: BluetoothDevice, signal: AbortSignal) {
    while (!signal.aborted)
      try {
        return await device.watchAdvertisements?.({ signal });
      } catch {
        await pause(LISTENING_REST);
      }
  }

  /** Hears nothing any more. */
  rest() {
    this.listening.abort();
    this.listening = new AbortController();
    for (const link of this.links.values()) link.heard = undefined;
  }

  private async choose(names: string[]) {
    await this.phone.lookAround();
    // The simulated accessories know the services of the real ones.
    const accessories = [...this.neighbours.values()].flatMap((link) =>
      link instanceof SimulatedLink ? link.accessory : [],
    );
    const wanted = accessories.filter(({ name }) => names.some((part) => name.includes(part)));
    const device = await (navigator.bluetooth as Bluetooth).requestDevice({
      filters: [
        ...names.map((namePrefix) => ({ namePrefix })),
        ...wanted.flatMap(({ sign }) => (sign ? { manufacturerData: [sign] } : [])),
      ],
      optionalServices: accessories.flatMap(({ services }) => Object.keys(services)),
      optionalManufacturerData: wanted.flatMap(({ manufacturerData = {} }) =>
        Object.keys(manufacturerData).map(Number),
      ),
    });
    // Where its advertisements can't be heard, only its name tells what it is.
    if (!device.watchAdvertisements && !names.some((name) => device.name?.includes(name)))
      throw new Error(`${device.name} is not known by its name`);
    return device;
  }

  private async known() {
    return (await navigator.bluetooth?.getDevices?.()) ?? [...this.links.keys()];
  }

  private linkTo(device: BluetoothDevice) {
    const known = this.links.get(device);
    if (known) return known;
    // Of a device that was chosen before the page's start, a browser may not tell the name.
    const place = `phone/radio/${device.id}`;
    if (device.name) this.phone.texts.setItem(place, device.name);
    const link = new BrowserLink(this.phone, device, this.phone.texts.getItem(place) ?? '');
    this.links.set(device, link);
    this.add(link);
    return link;
  }
}
