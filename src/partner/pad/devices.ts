/** The partner's pads. The profile server knows them by these names. */
export type Device =
  'devNone' | 'devPrismo' | 'devPrismoS' | 'devPrismo2' | 'devPrismo2Lite' | 'devFerrox';

/** Those that the app connects, each with what its advertised name contains. */
export const advertisedNames = {
  devPrismo2: 'Varnel Kite Gamepad GP71',
  devPrismo2Lite: 'VarnelKite GP72',
} satisfies Partial<Record<Device, string>>;

export type KnownDevice = keyof typeof advertisedNames;
const knownDevices = Object.keys(advertisedNames) as KnownDevice[];

/** Which pad has this advertised name. */
export const deviceCalled = (name: string): Device =>
  knownDevices.find((device) => name.includes(advertisedNames[device])) ?? 'devNone';
