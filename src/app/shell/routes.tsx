import type { ReactElement } from 'react';
import { lazyPage } from '../kit/lazy_page';
import type { VKDeviceType } from '../kit/vk_device_type';
import { DeviceManagerPage } from './equipment/device_manager_page';
import { ToolHomePage } from './home/tool_home_page';
import { LaterPage } from './later_page';
import type { EntryKind } from './navigation_stack';
import { SplashPage } from './splash_page';

const MinePage = lazyPage(() => import('../account/mine_page'));
const StatementPage = lazyPage(() => import('../content/statement_page'));
const DeviceConnectPage = lazyPage(() => import('../bluetooth/device_connect_page'));
const CoolerWidget = lazyPage(() => import('../cooler/home/cooler_widget'));
const CoolerTimeOffPage = lazyPage(() => import('../cooler/time_off/cooler_time_off_page'));
const DeviceTwsEarphoneHome = lazyPage(() => import('../earbuds/ek38/device_tws_earphone_home'));
const TwsEarphoneEventPage = lazyPage(() => import('../earbuds/ek38/tws_earphone_event_page'));
const TwsEarphoneAdvancedPage = lazyPage(
  () => import('../earbuds/ek38/tws_earphone_advanced_page'),
);
const TwsEarphoneVoicePage = lazyPage(() => import('../earbuds/ek38/tws_earphone_voice_page'));
const TwsEarphoneCoursePage = lazyPage(() => import('../earbuds/course/tws_earphone_course_page'));
const CoolerLightWidget = lazyPage(() => import('../cooler/light/pages/cooler_light_widget'));
const CoolerLightCL53Widget = lazyPage(
  () => import('../cooler/light/pages/cooler_light_cl53_widget'),
);
const CoolerLightCL6ProWidget = lazyPage(
  () => import('../cooler/light/pages/cooler_light_cl6_pro_widget'),
);

/** A page that comes later; its arguments are settled already. */
const later =
  <Arguments extends unknown[] = []>(name: string) =>
  (..._: Arguments): ReactElement => <LaterPage name={name} />;

type MappedGame = [height: number, width: number, packageName: string, deviceKind: string];

/** Every page that can be opened by name, and what it is opened with. */
export const routes = {
  splash: () => <SplashPage />,
  toolHomePage: () => <ToolHomePage />,
  deviceManagerPage: () => <DeviceManagerPage />,
  deviceHome: later<[kind: VKDeviceType]>('deviceHome'),
  devicePreview: later<MappedGame>('devicePreview'),
  peripheralGuide: later('peripheralGuide'),
  morePage: later<[updateOffered: boolean]>('morePage'),
  minePage: () => <MinePage />,
  settingPage: later('settingPage'),
  aboutPage: later('aboutPage'),
  privacyPage: later('privacyPage'),
  logoutPage: later<[account?: unknown]>('logoutPage'),
  webviewPage: later<[address: string, title: string, showTitle?: boolean]>('webviewPage'),
  statementPage: (address: string, title: string) => (
    <StatementPage address={address} title={title} />
  ),
  helpAndFeedbackPage: later<[title?: string, detail?: string]>('helpAndFeedbackPage'),
  newsCategoryPage: later<[category?: number]>('newsCategoryPage'),
  newsDetailPage: later<[article: number, title: string]>('newsDetailPage'),
  raiders: later<[kind: VKDeviceType, title: string]>('raiders'),
  raidersDetail: later<[kind: VKDeviceType, title: string, topic: string]>('raidersDetail'),
  netTestPage: later('netTestPage'),
  deviceConnectPage: () => <DeviceConnectPage />,
  gamepadDetail: later('gamepadDetail'),
  gamepadTest:
    later<[height: number, width: number, game: string, configuration: string, deviceKind: string]>(
      'gamepadTest',
    ),
  activatorGuidePage: later('activatorGuidePage'),
  wirelessActivatorPage: later('wirelessActivatorPage'),
  search_game: later('search_game'),
  addGameManually: later('addGameManually'),
  addGameResultPage: later('addGameResultPage'),
  deviceConfigure: later<MappedGame>('deviceConfigure'),
  deviceMacroConfigure:
    later<[height: number, width: number, packageName: string, _: unknown, deviceKind: string]>(
      'deviceMacroConfigure',
    ),
  deviceMacroConfigureEdit: later<
    [height: number, width: number, packageName: string, macro: unknown, deviceKind: string]
  >('deviceMacroConfigureEdit'),
  keyboardDetail: later('keyboardDetail'),
  keyboardLightSetting: later('keyboardLightSetting'),
  headsetPage: later('headsetPage'),
  headsetLightPage: later('headsetLightPage'),
  headsetEqPage: later('headsetEqPage'),
  coolerPage: () => <CoolerWidget />,
  coolerLightPage: () => <CoolerLightWidget />,
  coolerLightPageCL53: () => <CoolerLightCL53Widget />,
  coolerLightPageCL6Pro: () => <CoolerLightCL6ProWidget />,
  coolerTimeOffPage: () => <CoolerTimeOffPage />,
  twsEarphone: () => <DeviceTwsEarphoneHome />,
  twsEarphoneEvent: () => <TwsEarphoneEventPage />,
  twsEarphoneAdvanced: () => <TwsEarphoneAdvancedPage />,
  twsEarphoneVoice: () => <TwsEarphoneVoicePage />,
  twsEarphoneCourse: (family?: number) => <TwsEarphoneCoursePage family={family} />,
  twsNrEarphone: later('twsNrEarphone'),
  twsNrEarphoneEvent: later('twsNrEarphoneEvent'),
  twsNrEarphoneAdvanced: later('twsNrEarphoneAdvanced'),
  twsNrEarphoneVoice: later('twsNrEarphoneVoice'),
  twsNrEarphoneDetection: later('twsNrEarphoneDetection'),
  twsEK41Earphone: later('twsEK41Earphone'),
  twsEK41EarphoneEvent: later('twsEK41EarphoneEvent'),
  twsEK41EarphoneAdvanced: later('twsEK41EarphoneAdvanced'),
  twsEK41EarphoneVoice: later('twsEK41EarphoneVoice'),
  twsEK44Earphone: later('twsEK44Earphone'),
  twsEK44EarphoneEvent: later('twsEK44EarphoneEvent'),
  twsEK44EarphoneAdvanced: later('twsEK44EarphoneAdvanced'),
  twsEK44EarphoneVoice: later('twsEK44EarphoneVoice'),
  twsEK44EarphoneVoiceChange: later('twsEK44EarphoneVoiceChange'),
  twsEK44EarphoneInstruction: later('twsEK44EarphoneInstruction'),
  twsEK50Earphone: later('twsEK50Earphone'),
  twsEK50EarphoneEvent: later('twsEK50EarphoneEvent'),
  twsEK50EarphoneAdvanced: later('twsEK50EarphoneAdvanced'),
  twsEK50EarphoneVoice: later('twsEK50EarphoneVoice'),
  twsEK50EarphoneVoiceChange: later('twsEK50EarphoneVoiceChange'),
  twsEK50EarphoneInstruction: later('twsEK50EarphoneInstruction'),
  '/prismo_instructions': later('/prismo_instructions'),
  '/device_info': later('/device_info'),
};

export type Routes = typeof routes;
export type RouteName = keyof Routes;

const kinds: { [Name in RouteName]?: EntryKind } = {
  splash: 'still',
  webviewPage: 'still',
  statementPage: 'still',
  toolHomePage: 'standard',
};

const centred = { display: 'grid', placeContent: 'center', height: '100%' };

/** The page of a name and how it comes in. Names from outside the program may be unknown. */
export function routeOf(name: RouteName, args: unknown[]) {
  const page = Object.hasOwn(routes, name)
    ? (routes[name] as (...args: unknown[]) => ReactElement)
    : () => <p style={centred}>No route defined for {name}</p>;
  return { kind: kinds[name] ?? ('slide' as const), view: page(...args) };
}
