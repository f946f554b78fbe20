import { gameApi } from './clients';
import { type GameSearchRespData, gameFields } from './net_api';
import { asList, readFields } from './record';

const TEST_NAME = '王';

export const GameRepository = {
  /** The games that the service finds for a name that many games bear. */
  async searchGames(): Promise<GameSearchRespData[]> {
    const query = { appname: TEST_NAME };
    const found = await gameApi.post('/v1/handle/search', { model: 'ios' }, { query });
    return asList(found).map((game) => readFields(game, gameFields));
  },
};
