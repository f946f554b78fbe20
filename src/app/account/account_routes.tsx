import { lazyPage } from '../kit/lazy_page';

const AboutPage = lazyPage(() => import('./about_page'));
const LogoutPage = lazyPage(() => import('./logout_page'));
const MinePage = lazyPage(() => import('./mine_page'));
const MorePage = lazyPage(() => import('./more_page'));
const SettingPage = lazyPage(() => import('./setting_page'));

export const accountRoutes = {
  morePage: (updateOffered: boolean) => <MorePage updateOffered={updateOffered} />,
  minePage: () => <MinePage />,
  settingPage: () => <SettingPage />,
  aboutPage: () => <AboutPage />,
  logoutPage: () => <LogoutPage />,
};
