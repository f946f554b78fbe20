import { createPhone } from '../simulator/phone/create_phone';
import { twsEarphoneLink } from '../src/app/earbuds/ek38/tws_earphone_link';
import { TwsEarphoneModel } from '../src/app/earbuds/ek38/tws_earphone_model';
import { connectHost } from '../src/plugins/channel';

const FRAMES = 200_000;

/** Mode reports that the EK38's link reads, stores and tells in a second. */
export function measureFrames() {
  connectHost(createPhone());
  const link = twsEarphoneLink(new TwsEarphoneModel());
  const reports = [0, 1].map((mode) => Uint8Array.of(0x86, 0x09, 0x00, 0x00, 2, mode));
  const start = performance.now();
  for (let i = 0; i < FRAMES; i++) link.receive(reports[i % 2] as Uint8Array);
  return (FRAMES / (performance.now() - start)) * 1000;
}
