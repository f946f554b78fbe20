import { TwsEarphoneDevice } from '../ek38/tws_earphone_device';

/**
 * What the VU40 earbuds last reported, and the changes that they haven't answered yet. Their
 * `processMode` also says how noise is controlled, and 2 in `appearanceMode` is the space edition.
 */
export class TwsNrEarphoneDevice extends TwsEarphoneDevice {
  /** The preset of the equaliser, -1 not yet reported. */
  eqMode = -1;
}
