/*
 * Creates the simulated coolers and brings them near the phone over Bluetooth Low Energy. They
 * share one text store, and their addresses are numbered from 1.
 */
import type { TextStore } from '../../phone/storage';
import type { Meet } from '../accessory';
import { coolerTypes } from './cooler_types';
import { PhoneCooler } from './phone_cooler';

/** One cooler of each type. */
export const phoneCoolers = (texts: TextStore) =>
  coolerTypes.map((type, index) => new PhoneCooler(type, `C0:00:00:00:00:0${index + 1}`, texts));

const meet: Meet = ({ phone, lowEnergy }) => {
  const coolers = phoneCoolers(phone.texts);
  for (const cooler of coolers) lowEnergy(cooler);
  return coolers;
};
export default meet;
