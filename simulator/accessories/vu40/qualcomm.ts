/*
 * Serves the channel through which the app talks with earbuds by way of their chip. Connecting
 * picks one partner and passes its frames on as events; commands, equaliser and fit test then work
 * on that partner and throw without one. An update instead finds its earbuds by address and
 * reports its course as events.
 */
import { Subscription } from 'rxjs';
import type { BluetoothDevice } from '../../../src/plugins/bluetooth_serial/bluetooth_serial';
import type {
  QualcommDevice,
  QualcommFrames,
  QualcommMethods,
  QualcommOta,
} from '../../../src/plugins/plumage_qualcomm/plumage_qualcomm';
import { pause } from '../../phone/pause';
import type { SimulatedPhone } from '../../phone/simulated_phone';
import { isConnected, readImages, transfer } from '../earbuds/transfer';
import type { Vu40Earbuds } from './vu40_earbuds';

const REPORT = 0x80;
const FIT_TIME = 3000;

/** The chip maker's way to talk with connected earbuds. */
export function serveQualcomm(phone: SimulatedPhone, accessories: Vu40Earbuds[]) {
  const tell = <Event>(channel: string, event: Event) =>
    phone.emit(`plumage_qualcomm/${channel}`, event);
  let partner: Vu40Earbuds | undefined;
  // Starts empty, so that disconnect can unsubscribe before there was any connection.
  let link = new Subscription();

  function disconnect() {
    link.unsubscribe();
    partner = undefined;
  }

  /** The earbuds that the phone talks with. */
  function present() {
    if (!partner) throw new Error('No earbuds are connected');
    return partner;
  }

  // When the phone loses the partner itself, this link has to end too; news of other devices is
  // ignored.
  phone.events('bluetooth_serial/deviceState').subscribe((event) => {
    const { address, isConnected } = event as BluetoothDevice;
    if (address === partner?.address && !isConnected) disconnect();
  });

  phone.serve<QualcommMethods>('plumage_qualcomm/method', {
    async connect(address) {
      // The former partner goes first, so a failed attempt leaves none and the state below says
      // connectFailed.
      disconnect();
      const earbuds = accessories.find((accessory) => accessory.address === address);
      const isUp = earbuds && !earbuds.silent && (await isConnected(phone, address));
      if (earbuds && isUp) {
        partner = earbuds;
        link = earbuds.frames.subscribe((frame) =>
          tell<QualcommFrames>(
            'command',
            frame[2] === REPORT ? { upload: [...frame] } : { response: [...frame] },
          ),
        );
      }
      tell<QualcommDevice>('state', { state: partner ? 'connectSuccess' : 'connectFailed' });
    },
    disconnect,
    sendCommand: (frame) => present().receive(frame),
    setEQ(preset) {
      present().preset = preset;
    },
    getCurEQ: () => present().preset,

    startFit() {
      const earbuds = present();
      const result = ([left = 0, right = 0]: number[]) => tell('fit', { left, right });
      // Two times -1 goes out at once, before the result is there.
      result([-1, -1]);
      void pause(FIT_TIME).then(
        () => partner === earbuds && !earbuds.silent && result(earbuds.fit),
      );
    },

    async startOta({ address, filePath }) {
      const earbuds = accessories.find((accessory) => accessory.address === address);
      if (!earbuds) throw new Error(`No earbuds at ${address}`);
      const images = await readImages(phone, [filePath]);
      const report = (state: string, progress: number | null = null) =>
        tell<QualcommOta>('ota_state', { state, progress });
      // Not awaited: the call returns once the images are read, and the outcome follows as a last
      // event, without a progress.
      void transfer(
        earbuds,
        images,
        (progress) => report('updating', progress),
        () => isConnected(phone, address),
      ).then((isDone) => report(isDone ? 'success' : 'error'));
    },
  });
}
