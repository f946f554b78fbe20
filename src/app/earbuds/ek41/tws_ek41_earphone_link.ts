import { SerialEarbudsLink } from '../links/serial_earbuds_link';
import { ek41Language } from './tws_ek41_earphone_frames';
import type { TwsEK41EarphoneModel } from './tws_ek41_earphone_model';

/** What the app and the EK41 earbuds say to each other. */
export const twsEK41EarphoneLink = (model: TwsEK41EarphoneModel) =>
  new SerialEarbudsLink(model, ek41Language);
