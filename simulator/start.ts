import { createPhone } from './phone/create_phone';
import { browserDisk } from './phone/disk';

/** The phone that the app runs on in a browser, and the element that is its screen. */
export function startPhone() {
  return { host: createPhone({}, localStorage, browserDisk()), screen: document.body };
}
