/*
 * Ties route names to functions that build the game pages. Each page component comes from lazyPage
 * around a dynamic import, and deviceHome is the one route here that takes an argument.
 */
import { lazyPage } from '../kit/lazy_page';
import type { VKDeviceType } from '../kit/vk_device_type';

export const DeviceHomePage = lazyPage(() => import('./home/device_home_page'));
const SearchGamePage = lazyPage(() => import('./adding/search_game_page'));
const AddGameManuallyPage = lazyPage(() => import('./adding/add_game_manually_page'));
const AddGameResultPage = lazyPage(() => import('./adding/add_game_result_page'));

export const gamesRoutes = {
  deviceHome: (kind: VKDeviceType) => <DeviceHomePage kind={kind} />,
  search_game: () => <SearchGamePage />,
  addGameManually: () => <AddGameManuallyPage />,
  addGameResultPage: () => <AddGameResultPage />,
};
