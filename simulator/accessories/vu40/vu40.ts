/*
 * Lets one pair of earbuds meet the phone over classic Bluetooth and serves their chip's channel.
 */
import type { Meet } from '../accessory';
import { serveQualcomm } from './qualcomm';
import { Vu40Earbuds } from './vu40_earbuds';

const vu40: Meet = ({ phone, classic }) => {
  const earbuds = new Vu40Earbuds(phone.texts);
  classic(earbuds);
  serveQualcomm(phone, [earbuds]);
  return [earbuds];
};
export default vu40;
