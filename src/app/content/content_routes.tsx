import { lazyPage } from '../kit/lazy_page';
import type { VKDeviceType } from '../kit/vk_device_type';
import { settings } from '../settings';

const HelpAndFeedbackPage = lazyPage(() => import('./help/help_and_feedback_page'));
const ProblemPage = lazyPage(() => import('./help/problem_page'));
const NetTestPage = lazyPage(() => import('./net_test/net_test_page'));
const NewsCategoryPage = lazyPage(() => import('./news/news_category_page'));
const NewsDetailPage = lazyPage(() => import('./news/news_detail_page'));
const PeripheralGuide = lazyPage(() => import('./guides/peripheral_guide'));
const PrivacyPage = lazyPage(() => import('./web_pages/privacy_page'));
const RaidersDetailPage = lazyPage(() => import('./guides/raiders_detail_page'));
const RaidersPage = lazyPage(() => import('./guides/raiders_page'));
const StatementPage = lazyPage(() => import('./web_pages/statement_page'));
const WebViewPage = lazyPage(() => import('./web_pages/webview_page'));

export const contentRoutes = {
  peripheralGuide: () => <PeripheralGuide />,
  privacyPage: () => <PrivacyPage />,
  webviewPage: (address: string, title: string, showTitle?: boolean) => (
    <WebViewPage address={address} title={title} showTitle={showTitle} />
  ),
  statementPage: (address: string, title: string) => (
    <StatementPage address={address} title={title} />
  ),
  /** All questions, or one with its answer. */
  helpAndFeedbackPage: (title?: string, detail?: string) =>
    title === undefined || detail === undefined ? (
      <HelpAndFeedbackPage />
    ) : (
      <ProblemPage title={title} detail={detail} />
    ),
  newsCategoryPage: (category = settings.newsCategory) => <NewsCategoryPage category={category} />,
  newsDetailPage: (article: number, _title: string) => <NewsDetailPage article={article} />,
  raiders: (kind: VKDeviceType, title: string) => <RaidersPage kind={kind} title={title} />,
  raidersDetail: (kind: VKDeviceType, title: string, topic: string) => (
    <RaidersDetailPage kind={kind} title={title} topic={topic} />
  ),
  netTestPage: () => <NetTestPage />,
};
