import type { Methods } from '../../src/plugins/channel';
import type { SimulatedPhone } from '../phone/simulated_phone';

/** A way to make the calls of an overlay to the app. */
export const callerOn =
  <Calls extends Methods>(phone: SimulatedPhone, channel: string) =>
  <Name extends keyof Calls & string>(name: Name, args?: Parameters<Calls[Name]>[0]) =>
    phone.callApp(`com.varnelkite.gearhold/floating_window_${channel}`, name, args) as Promise<
      Awaited<ReturnType<Calls[Name]>>
    >;
