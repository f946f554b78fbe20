import type { Advertisement } from '../../../src/plugins/bluetooth_le/bluetooth_le';
import type { BenchRow } from '../../panel/bench_row';
import type { LeAccessory } from '../../phone/simulated_link';
import type { SimulatedPhone } from '../../phone/simulated_phone';
import type { TextStore } from '../../phone/storage';
import { KeptEarbuds } from './kept_earbuds';
import { type targets, updatesOf } from './low_energy_updates';
import { type Rewritable, readImages, titleOf, transfer, transferRow } from './transfer';

const OTA_STARTED = 1001;
const OTA_SUCCEEDED = 1002;
const OTA_FAILED = -99;

interface Make {
  name: string;
  address: string;
  product: keyof typeof targets;
  /** The UUIDs of the service and of its two characteristics. */
  service: string;
  commands: string;
  reports: string;
  memory: Record<number, number[]>;
  /** Where the three numbers of the firmware's version are held. */
  version: number;
}

/** Earbuds on Bluetooth Low Energy. They tell what they hold, but answer no change. */
export abstract class LowEnergyEarbuds extends KeptEarbuds implements LeAccessory, Rewritable {
  readonly updates;
  readonly publications = () => import('./low_energy_publications');
  transfers: Rewritable['transfers'] = 'succeed';

  constructor(
    texts: TextStore,
    private readonly make: Make,
  ) {
    super(texts, make);
    this.updates = updatesOf(make.product);
  }

  get services(): LeAccessory['services'] {
    const { service, commands, reports } = this.make;
    return {
      [service]: {
        [commands]: { write: (frame) => this.receive(frame) },
        [reports]: { notify: this.frames },
      },
    };
  }

  /** Starts a transfer, which tells the app by itself how it goes on. */
  async update(phone: SimulatedPhone, path: string) {
    void this.rewrite(phone, await readImages(phone, [path]));
  }

  receive(frame: Uint8Array) {
    const [cell, data] = this.open([...frame]) ?? [];
    if (cell === undefined || !this.read(cell).length) return;
    if (data) this.take(cell, data);
    else this.answer([cell], this.report(cell));
  }

  install(image: Uint8Array) {
    const { product, version } = titleOf(image) ?? {};
    if (product === this.make.product && version) this.version = version;
  }

  /** The wearer changes something on the earbuds themselves. */
  change(cell: number, data: number[]) {
    this.write(cell, data);
    this.tell(...this.report(cell));
  }

  rows(): BenchRow[] {
    return [
      ...this.conditions(),
      transferRow(this),
      {
        label: 'Firmware',
        value: this.version,
        set: (version: string) => {
          this.version = version;
        },
      },
      this.reconnection,
    ];
  }

  private async rewrite(phone: SimulatedPhone, images: Uint8Array[]) {
    const tell = (code: number) => void phone.callApp('bluetooth_le/methods', 'otaCallback', code);
    tell(OTA_STARTED);
    const isDone = await transfer(this, images, tell, () => phone.connections.has(this.name));
    if (isDone) tell(100);
    tell(isDone ? OTA_SUCCEEDED : OTA_FAILED);
    if (isDone) this.restart();
  }

  abstract get manufacturerData(): Advertisement['manufacturerData'];
  /** What a command is about: with its data for a change, without any for a question. */
  protected abstract open(frame: number[]): [cell: number, data?: number[]] | undefined;
  /** The frame that tells what a cell holds. */
  protected abstract report(cell: number): number[];

  private get version() {
    return this.read(this.make.version).join('.');
  }
  private set version(version) {
    this.write(this.make.version, version.split('.').map(Number));
  }

  /** One of several values in a cell, which the wearer can change too. */
  protected choice(label: string, cell: number, names: string[], first = 0) {
    const data = this.read(cell);
    return {
      label,
      value: String(data[0]),
      options: Object.fromEntries(names.map((name, index) => [first + index, name])),
      set: (value: string) => this.change(cell, data.with(0, Number(value))),
    };
  }
}
