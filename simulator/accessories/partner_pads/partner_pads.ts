/*
 * Creates a pad for each known type, lets them all meet the phone over low energy and returns
 * them.
 */
import type { Meet } from '../accessory';
import { padTypes } from './pad_types';
import { PartnerPad } from './partner_pad';

const meet: Meet = ({ phone, lowEnergy }) => {
  const pads = padTypes.map(
    (type, index) => new PartnerPad(type, `7${index + 1}:00:00:00:00:01`, phone.texts),
  );
  for (const pad of pads) lowEnergy(pad);
  return pads;
};
export default meet;
