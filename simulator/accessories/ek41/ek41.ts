/*
 * Makes the EK41 earbuds with the phone's texts and hands them to classic.
 */
import type { Meet } from '../accessory';
import { Ek41Earbuds } from './ek41_earbuds';

const ek41: Meet = ({ phone, classic }) => {
  const earbuds = new Ek41Earbuds(phone.texts);
  classic(earbuds);
  return [earbuds];
};
export default ek41;
