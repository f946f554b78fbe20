/*
 * Serves the app's calls to write firmware (FOTA) or voice files (ROFS) into earbuds, which are
 * found by their address. A call fails if a file or the earbuds are missing. Otherwise it starts
 * the transfer, whose progress and outcome reach the app as events.
 */
import type { AirohaBean, AirohaMethods } from '../../../src/plugins/plumage_airoha/plumage_airoha';
import type { SimulatedPhone } from '../../phone/simulated_phone';
import { isConnected, type Rewritable, readImages, transfer } from '../earbuds/transfer';

/** The chip maker's way to write images into connected earbuds. */
export function serveAiroha(phone: SimulatedPhone, accessories: Rewritable[]) {
  async function start(state: 'FOTA' | 'ROFS', address: string, ...paths: string[]) {
    const earbuds = accessories.find((accessory) => accessory.address === address);
    const images = await readImages(phone, paths);
    if (!earbuds) throw new Error(`No earbuds at ${address}`);
    // Not awaited, so the call returns while the transfer runs. If the earbuds fall silent, no
    // closing event follows.
    void run(state, earbuds, images);
  }

  async function run(state: 'FOTA' | 'ROFS', earbuds: Rewritable, images: Uint8Array[]) {
    const tell = (event: AirohaBean) => phone.emit(`plumage_airoha/${state.toLowerCase()}`, event);
    const isDone = await transfer(
      earbuds,
      images,
      (progress) => tell({ state, progress }),
      () => isConnected(phone, earbuds.address),
    );
    tell(isDone ? { state: 'SUCCESS', progress: 100 } : { state: 'ERROR' });
  }

  phone.serve<AirohaMethods>('plumage_airoha', {
    startFota: ({ address, leftFilePath, rightFilePath, voiceFilePath }) =>
      start('FOTA', address, leftFilePath, rightFilePath, voiceFilePath),
    startRofs: ({ address, voiceFilePath, nvrFilePath }) =>
      start('ROFS', address, voiceFilePath, nvrFilePath),
  });
}
