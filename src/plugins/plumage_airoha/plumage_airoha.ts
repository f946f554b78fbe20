import { eventsAfter, MethodChannel } from '../channel';

/** How a transfer to the earbuds stands. The end is told once, as SUCCESS or ERROR. */
export interface AirohaBean {
  state: 'FOTA' | 'ROFS' | 'SUCCESS' | 'ERROR';
  /** Percent; only while the transfer runs. */
  progress?: number;
}

export type AirohaMethods = {
  startFota(images: {
    address: string;
    leftFilePath: string;
    rightFilePath: string;
    voiceFilePath: string;
  }): void;
  startRofs(images: { address: string; voiceFilePath: string; nvrFilePath: string }): void;
};

/** The phone may report on calls of any name; it only waits to be heard. */
type AirohaCalls = Record<string, () => true>;
const hearAll = new Proxy<AirohaCalls>({}, { get: () => () => true });

const channel = new MethodChannel<AirohaMethods, AirohaCalls>('plumage_airoha');

const transfer = (events: string, start: () => Promise<void>) =>
  eventsAfter<AirohaBean>(() => {
    channel.answer(hearAll);
    return start();
  }, events);

/** Writes images into earbuds. Each transfer starts when someone listens and can't be stopped. */
export const plumageAiroha = {
  /** Firmware. */
  fota: (address: string, leftFilePath: string, rightFilePath: string, voiceFilePath: string) =>
    transfer('plumage_airoha/fota', () =>
      channel.invoke('startFota', { address, leftFilePath, rightFilePath, voiceFilePath }),
    ),
  /** A voice pack: the voice and its companion. */
  rofs: (address: string, voiceFilePath: string, nvrFilePath: string) =>
    transfer('plumage_airoha/rofs', () =>
      channel.invoke('startRofs', { address, voiceFilePath, nvrFilePath }),
    ),
};
