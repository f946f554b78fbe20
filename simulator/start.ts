import { SimulatedPhone } from './phone/simulated_phone';

/** The phone that the app runs on in a browser, and the element that is its screen. */
export function startPhone() {
  return { host: new SimulatedPhone(), screen: document.body };
}
