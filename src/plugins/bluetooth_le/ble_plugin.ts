import { defer, Subject } from 'rxjs';
import { MethodChannel } from '../channel';

/** What the phone tells of an update of earbuds. Any other number is its progress in per cent. */
export enum OtaCode {
  Started = 1001,
  Succeeded = 1002,
  Cancelled = 1003,
  Failed = -99,
}

export type EarbudUpdateMethods = {
  /** Takes the id of connected earbuds and the path of an image with a comma between them. */
  startJLOTA(idAndPath: string): void;
};

type EarbudUpdateCalls = { otaCallback(code: number): void };

const channel = new MethodChannel<EarbudUpdateMethods, EarbudUpdateCalls>('bluetooth_le/methods');
const codes = new Subject<number>();

function otaCallback(code: number) {
  if (!Number.isInteger(code)) throw new Error(`No code of an update: ${code}`);
  codes.next(code);
}

/** Updates of earbuds on low-energy Bluetooth, which the phone itself writes into them. */
export const BlePlugin = {
  startJLOTA: (remoteId: string, path: string) =>
    channel.invoke('startJLOTA', `${remoteId},${path}`),
  /** Repeats nothing: listen before the start. */
  otaCallbackStream: defer(() => {
    channel.answer({ otaCallback });
    return codes;
  }),
};
