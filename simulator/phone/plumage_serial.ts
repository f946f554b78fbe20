import type { Service } from '../../src/plugins/channel';
import type { PlumageSerialMethods } from '../../src/plugins/plumage_bluetooth_serial/plumage_bluetooth_serial';
import type { SimulatedPhone } from './simulated_phone';

const NAME = 'plumage_bluetooth_serial';

/**
 * The channel for gaming headsets, on the same radio as the other one. What a headset itself has to
 * do with comes when there is one.
 */
export function servePlumageSerial(
  phone: SimulatedPhone,
  ofHeadset: Partial<Service<PlumageSerialMethods>> = {},
) {
  const onRadio = (method: string) => (args?: unknown) =>
    phone.invoke('bluetooth_serial/methods', method, args);
  phone.serve(`${NAME}/methods`, {
    getBondedDevices: onRadio('getBondedDevices'),
    bondDevice: onRadio('bondDevice'),
    startDiscovery: onRadio('startDiscovery'),
    cancelDiscovery: onRadio('cancelDiscovery'),
    ...ofHeadset,
  });
  for (const events of ['state', 'discovery'])
    phone.serveEvents(`${NAME}/${events}`, phone.events(`bluetooth_serial/${events}`));
}
