/*
 * Makes the EK50 earbuds with the phone's texts and hands them to lowEnergy.
 */
import type { Meet } from '../accessory';
import { Ek50Earbuds } from './ek50_earbuds';

const ek50: Meet = ({ phone, lowEnergy }) => {
  const earbuds = new Ek50Earbuds(phone.texts);
  lowEnergy(earbuds);
  return [earbuds];
};
export default ek50;
