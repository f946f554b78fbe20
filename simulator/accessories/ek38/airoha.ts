import type { BluetoothDevice } from '../../../src/plugins/bluetooth_serial/bluetooth_serial';
import type { AirohaBean, AirohaMethods } from '../../../src/plugins/plumage_airoha/plumage_airoha';
import { pause } from '../../phone/pause';
import type { SimulatedPhone } from '../../phone/simulated_phone';

/** Earbuds whose firmware and voice can be replaced. */
export interface AirohaAccessory {
  readonly address: string;
  /** What becomes of a transfer. */
  readonly transfers: keyof typeof transferCourses;
  install(image: Uint8Array): void;
}

export const transferCourses = {
  succeed: 'Succeed',
  fail: 'Fail half-way',
  fallSilent: 'Fall silent half-way',
};

const STEP_TIME = 200;
const STEP = 4;

/** The chip maker's way to write images into connected earbuds. */
export function serveAiroha(phone: SimulatedPhone, accessories: AirohaAccessory[]) {
  async function isConnected(address: string) {
    const bonded = await phone.invoke('bluetooth_serial/methods', 'getBondedDevices');
    return (bonded as BluetoothDevice[]).some(
      (device) => device.address === address && device.isConnected,
    );
  }

  async function start(state: 'FOTA' | 'ROFS', address: string, ...paths: string[]) {
    const earbuds = accessories.find((accessory) => accessory.address === address);
    const images = await Promise.all(paths.map((path) => phone.disk.read(path)));
    if (!earbuds) throw new Error(`No earbuds at ${address}`);
    if (!images.every((image) => image)) throw new Error(`A file is missing: ${paths}`);
    void run(state, earbuds, images as Uint8Array[]);
  }

  async function run(state: 'FOTA' | 'ROFS', earbuds: AirohaAccessory, images: Uint8Array[]) {
    const tell = (event: AirohaBean) => phone.emit(`plumage_airoha/${state.toLowerCase()}`, event);
    for (let progress = 0; progress < 100; progress += STEP) {
      tell({ state, progress });
      await pause(STEP_TIME);
      const isHalfWay = progress >= 50;
      if (isHalfWay && earbuds.transfers === 'fallSilent') return;
      if (!(await isConnected(earbuds.address)) || (isHalfWay && earbuds.transfers === 'fail'))
        return tell({ state: 'ERROR' });
    }
    for (const image of images) earbuds.install(image);
    tell({ state: 'SUCCESS', progress: 100 });
  }

  phone.serve<AirohaMethods>('plumage_airoha', {
    startFota: ({ address, leftFilePath, rightFilePath, voiceFilePath }) =>
      start('FOTA', address, leftFilePath, rightFilePath, voiceFilePath),
    startRofs: ({ address, voiceFilePath, nvrFilePath }) =>
      start('ROFS', address, voiceFilePath, nvrFilePath),
  });
}
