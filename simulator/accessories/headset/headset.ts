import type { Meet } from '../accessory';
import { GamingHeadset } from './gaming_headset';
import { serveHeadset } from './headset_channel';

const meet: Meet = ({ phone, classic }) => {
  const headset = new GamingHeadset(phone.texts);
  serveHeadset(phone, headset, classic(headset));
  return [headset];
};
export default meet;
