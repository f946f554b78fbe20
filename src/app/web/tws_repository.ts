import { twsApi } from './clients';
import { asObject, type Fields, readFields, readRows } from './record';

const soundFields = {
  ID: 'string',
  /** The number by which the earbuds know the voice. */
  SoundType: 'number',
  Title: 'string',
  Description: 'string',
  FileSize: 'string',
  FileUrl: 'string',
  FileMd5: 'string',
  /** A sample to listen to. */
  VideoUrl: 'string',
} as const;

/** A voice for the earbuds' prompts. */
export type SoundBean = Fields<typeof soundFields>;

export interface TwsSoundListBean {
  SoundList: SoundBean[];
}

export const TwsRepository = {
  /** The voice packs that suit a firmware. */
  async twsSoundList(firmware: string): Promise<TwsSoundListBean> {
    const body = { fw: firmware, Language: 'CN', Page: 1, Limit: 1000, Platform: 1 };
    const { SoundList } = asObject(await twsApi.post('tws/sound/list', body));
    return { SoundList: readRows(SoundList, (sound) => readFields(sound, soundFields)) };
  },
};
