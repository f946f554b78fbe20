import { BehaviorSubject, distinctUntilChanged, skip } from 'rxjs';
import type {
  OtaState,
  ResponseBean,
  StaticBluetoothDevice,
} from '../../../src/plugins/plumage_bluetooth_serial/plumage_bluetooth_serial';
import type { ClassicLink } from '../../phone/classic_bluetooth';
import { markFrame } from '../../phone/mark_frame';
import { pause } from '../../phone/pause';
import { servePlumageSerial } from '../../phone/plumage_serial';
import type { SimulatedPhone } from '../../phone/simulated_phone';
import { readImages, transfer } from '../earbuds/transfer';
import type { GamingHeadset } from './gaming_headset';

const EXAMINATION_TIME = 300;
const LINK_TIME = 1000;
const RESTART_TIME = 1000;

/** What the phone does for a connected headset. */
export function serveHeadset(
  phone: SimulatedPhone,
  headset: GamingHeadset,
  { connected, paired }: ClassicLink,
) {
  /** Commands can be exchanged. */
  const isUp = new BehaviorSubject(false);
  const emit = <Event>(channel: string, event: Event) =>
    phone.emit(`plumage_bluetooth_serial/${channel}`, event);
  const describe = (): StaticBluetoothDevice => {
    const { name, address } = headset;
    return { name, address, isConnected: isUp.value };
  };

  async function tellConnection() {
    emit('connectState', describe());
    await pause(EXAMINATION_TIME);
    const { version, battery } = headset;
    if (isUp.value) emit('deviceInfo', { ...describe(), version, battery, check: true });
  }

  async function bringBack() {
    await pause(LINK_TIME);
    isUp.next(connected.value);
    return isUp.value;
  }

  isUp.pipe(distinctUntilChanged(), skip(1)).subscribe((up) => {
    if (up) return void tellConnection();
    headset.hangUp();
    emit('disconnectState', describe());
  });
  connected.subscribe(isUp);
  headset.departures.subscribe(() => isUp.next(false));
  headset.frames.subscribe((data) => {
    if (isUp.value) emit<ResponseBean>('read', { state: true, msg: '', data });
  });

  servePlumageSerial(phone, {
    async connect() {
      if (isUp.value) void tellConnection();
      else if (!(await bringBack())) throw new Error(`${headset.name} doesn't answer`);
      return 1;
    },
    connect_link: bringBack,
    removeDeviceBond() {
      paired.next(false);
      return true;
    },
    write({ bytes }) {
      if (!isUp.value) throw new Error(`${headset.name} isn't connected`);
      markFrame();
      headset.receive(bytes);
    },
    async startOta({ filePath }) {
      const images = await readImages(phone, [filePath]);
      const tell = (otaState: number, otaProgress: number | null = null) =>
        emit<OtaState>('ota', { otaState, otaProgress });
      void transfer(
        headset,
        images,
        (progress) => tell(0, progress),
        () => isUp.value,
      ).then((isDone) => {
        tell(isDone ? 1 : 2);
        if (!isDone) return;
        isUp.next(false);
        setTimeout(() => isUp.next(connected.value), RESTART_TIME);
      });
    },
  });
}
