import type { HttpError } from '../../plugins/http/http_error';
import { requestTime } from './base_http';
import { HttpUtils } from './http_utils';
import { asObject, type Fields, readFields, readRows } from './record';

const gameFields = {
  app_id: 'string',
  app_name: 'string',
  pkg_name: 'string',
  app_icon: 'string',
  button_url: 'string',
} as const;

export type GameSearchRespData = Fields<typeof gameFields>;

export const readGames = (list: unknown) => readRows(list, (game) => readFields(game, gameFields));

/** The game server's whole reply. */
export interface GameSearchRespEntity {
  Code?: number;
  Message?: string;
  Data?: GameSearchRespData[];
}

export const NetApi = {
  /** A request that fails is first told to `onError`; then the search fails, too. */
  async searchGameFromServer(
    name: string,
    onError: (error: HttpError) => void,
  ): Promise<GameSearchRespEntity> {
    const reply = await HttpUtils.request('/v1/handle/search', {
      method: 'POST',
      data: { model: 'ios' },
      headers: { AppID: '20001', Timestamp: requestTime() },
      query: { appname: name },
      onError,
    });
    const { Data } = asObject(reply);
    return {
      ...readFields(reply, { Code: 'number', Message: 'string' } as const),
      Data: Data == null ? undefined : readGames(Data),
    };
  },
};
