import { later } from '../kit/later_page';
import { lazyPage } from '../kit/lazy_page';

const MinePage = lazyPage(() => import('./mine_page'));

export const accountRoutes = {
  morePage: later<[updateOffered: boolean]>('morePage'),
  minePage: () => <MinePage />,
  settingPage: later('settingPage'),
  aboutPage: later('aboutPage'),
  logoutPage: later<[account?: unknown]>('logoutPage'),
};
