import { later } from '../kit/later_page';
import type { VKDeviceType } from '../kit/vk_device_type';

export const gamesRoutes = {
  deviceHome: later<[kind: VKDeviceType]>('deviceHome'),
  search_game: later('search_game'),
  addGameManually: later('addGameManually'),
  addGameResultPage: later('addGameResultPage'),
};
