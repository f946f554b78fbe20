import type { BluetoothDevice } from '../../../src/plugins/bluetooth_serial/bluetooth_serial';
import type { BenchRow } from '../../panel/bench_row';
import { pause } from '../../phone/pause';
import type { SimulatedPhone } from '../../phone/simulated_phone';

const courses = {
  succeed: 'Succeed',
  fail: 'Fail half-way',
  fallSilent: 'Fall silent half-way',
};

/** Earbuds whose firmware or voice can be replaced. */
export interface Rewritable {
  readonly address: string;
  /** What becomes of a transfer. */
  transfers: keyof typeof courses;
  install(image: Uint8Array): void;
}

export const transferRow = (earbuds: Rewritable): BenchRow => ({
  label: 'Transfers',
  value: earbuds.transfers,
  options: courses,
  set: (course: string) => {
    earbuds.transfers = course as Rewritable['transfers'];
  },
});

/** Images begin with a line that says for which earbuds they are, and what they hold. */
export function titleOf(image: Uint8Array) {
  const title = new TextDecoder().decode(image.subarray(0, 64));
  return title.match(/^(?<product>\S+) (?:voice (?<voice>\d+)|firmware (?<version>\S+))\n/)?.groups;
}

const STEP_TIME = 200;
const STEP = 4;

/** Whether the phone is connected to a bonded device. */
export async function isConnected(phone: SimulatedPhone, address: string) {
  const bonded = await phone.invoke('bluetooth_serial/methods', 'getBondedDevices');
  return (bonded as BluetoothDevice[]).some(
    (device) => device.address === address && device.isConnected,
  );
}

/** The files of a transfer, all of which must be there. */
export async function readImages(phone: SimulatedPhone, paths: string[]) {
  const images = await Promise.all(paths.map((path) => phone.disk.read(path)));
  if (!images.every((image) => image)) throw new Error(`A file is missing: ${paths}`);
  return images as Uint8Array[];
}

/** Writes images into earbuds; answers whether it has worked, unless they fall silent. */
export async function transfer(
  earbuds: Rewritable,
  images: Uint8Array[],
  tell: (progress: number) => void,
  isConnected: () => boolean | Promise<boolean>,
) {
  for (let progress = 0; progress < 100; progress += STEP) {
    tell(progress);
    await pause(STEP_TIME);
    const isHalfWay = progress >= 50;
    if (isHalfWay && earbuds.transfers === 'fallSilent') return new Promise<never>(() => {});
    if (isHalfWay && earbuds.transfers === 'fail') return false;
    if (!(await isConnected())) return false;
  }
  for (const image of images) earbuds.install(image);
  return true;
}
