import { gameApi } from './clients';
import { type GameSearchRespData, readGames } from './net_api';

const TEST_NAME = '王';

export const GameRepository = {
  /** The games that the service finds for a name that many games bear. */
  async searchGames(): Promise<GameSearchRespData[]> {
    const query = { appname: TEST_NAME };
    return readGames(await gameApi.post('/v1/handle/search', { model: 'ios' }, { query }));
  },
};
