/*
 * Brings one pair of EK38 earbuds near over classic Bluetooth and opens them to transfers.
 */
import type { Meet } from '../accessory';
import { serveAiroha } from './airoha';
import { Ek38Earbuds } from './ek38_earbuds';

const ek38: Meet = ({ phone, classic }) => {
  const earbuds = new Ek38Earbuds(phone.texts);
  classic(earbuds);
  serveAiroha(phone, [earbuds]);
  return [earbuds];
};
export default ek38;
