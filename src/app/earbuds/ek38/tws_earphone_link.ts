import { SerialEarbudsLink } from '../links/serial_earbuds_link';
import { twsLanguage } from './tws_earphone_frames';
import type { TwsEarphoneModel } from './tws_earphone_model';

const ek38Language = twsLanguage({
  changeReply: 0x08,
  uploads: [],
  editions: [4, 5, 6],
  // Older firmware doesn't answer the question.
  tellsVoiceVolume: (version) => version >= 'EK38211115V0',
});

/** What the app and the EK38 earbuds say to each other. */
export const twsEarphoneLink = (model: TwsEarphoneModel) =>
  new SerialEarbudsLink(model, ek38Language);
