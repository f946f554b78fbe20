/*
 * Makes the EK44 earbuds with the phone's texts and hands them to lowEnergy.
 */
import type { Meet } from '../accessory';
import { Ek44Earbuds } from './ek44_earbuds';

const ek44: Meet = ({ phone, lowEnergy }) => {
  const earbuds = new Ek44Earbuds(phone.texts);
  lowEnergy(earbuds);
  return [earbuds];
};
export default ek44;
