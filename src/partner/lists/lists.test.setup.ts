import { vi } from 'vitest';
import { padTypes } from '../../../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../../../simulator/accessories/partner_pads/partner_pad';
import { serveBluetoothLe } from '../../../simulator/phone/bluetooth_le';
import { createPhone } from '../../../simulator/phone/create_phone';
import { SpUtil } from '../../app/kit/sp_util';
import { StorageManager } from '../../app/kit/storage_manager';
import { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../../plugins/channel';
import { Pad } from '../pad/pad';

/** Puts a pad beside a new phone, for tests that play in the fake clock's time. */
export async function testedPad(curDevice: 'devPrismo2' | 'devPrismo2Lite') {
  const phone = createPhone();
  connectHost(phone);
  StorageManager.deviceId = 'phone-1';
  await SpUtil.getInstance();
  const type = padTypes[curDevice === 'devPrismo2' ? 0 : 1];
  if (!type) throw new Error('No such pad');
  const accessory = new PartnerPad(type, '72:01');
  serveBluetoothLe(phone, [accessory]);
  const connect = async () => {
    const device = new BleDevice(accessory.address);
    await device.connect();
    const pad = new Pad(curDevice);
    await end(pad.open(device));
    return pad;
  };
  return { phone, accessory, connect };
}

/** Passes the time that something takes. */
export async function end<T>(work: Promise<T>) {
  let isDone = false;
  void work.finally(() => {
    isDone = true;
  });
  while (!isDone) await vi.advanceTimersByTimeAsync(100);
  return work;
}
