import { later } from '../kit/later_page';
import { lazyPage } from '../kit/lazy_page';
import type { VKDeviceType } from '../kit/vk_device_type';

const StatementPage = lazyPage(() => import('./statement_page'));

export const contentRoutes = {
  peripheralGuide: later('peripheralGuide'),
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
};
