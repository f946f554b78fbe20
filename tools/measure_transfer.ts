import { phoneCoolers } from '../simulator/accessories/coolers/phone_coolers';
import { serveBluetoothLe } from '../simulator/phone/bluetooth_le';
import { createPhone } from '../simulator/phone/create_phone';
import { pause } from '../simulator/phone/pause';
import { memoryTexts } from '../simulator/phone/storage';
import { linkOf } from '../src/app/cooler/cooler_link';
import { CoolerModel } from '../src/app/cooler/cooler_model';
import { BleDevice } from '../src/plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../src/plugins/channel';
import { files } from '../src/plugins/phone/files';

const PATH = '/cooler_firmware.bin';
const PACKET = 16;
/** A cooler needs it after each packet. */
const PAUSE = 6;
/** In a firmware of 200 kB. */
const PACKETS = 200_000 / PACKET;
/** The pace stays the same, so that these tell the time of the rest. */
const SENT = 1000;

/** How much of the time that a cooler's update takes are the pauses which the cooler needs. */
export async function measureTransfer() {
  const phone = createPhone();
  const coolers = phoneCoolers(memoryTexts());
  serveBluetoothLe(phone, coolers);
  connectHost(phone);
  await files.write(PATH, new Uint8Array(SENT * PACKET));
  const model = new CoolerModel();
  await model.connect(new BleDevice(coolers[0]?.address ?? ''));
  const link = linkOf(model);
  while (!link.connection.find('image')) await pause(10);

  const start = performance.now();
  let last = start;
  const steps: number[] = [];
  const isTaken = await link.ota.startOta(link.connection, PATH, () => {
    const now = performance.now();
    steps.push(now - last);
    last = now;
  });
  const end = performance.now();
  phone.change({ bluetooth: false }); // or the app goes on looking for the cooler
  if (!isTaken) throw new Error('The cooler did not take the firmware');
  const usualStep = steps.sort((a, b) => a - b)[steps.length >> 1] ?? 0;
  const pace = usualStep / (SENT / 100);
  return (PACKETS * PAUSE) / (end - start + (PACKETS - SENT) * pace);
}
