import { defer, ignoreElements, merge } from 'rxjs';
import { eventChannel, MethodChannel } from '../channel';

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

const channel = new MethodChannel<AirohaMethods>('plumage_airoha');

/** Listens before it starts, so that no early event is lost; a failed start is an error. */
const transfer = (events: string, start: () => Promise<void>) =>
  merge(eventChannel<AirohaBean>(events), defer(start).pipe(ignoreElements()));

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
