import { Spinner } from '../../kit/buttons/spinner';
import { dateTimeConvert } from '../../kit/date_time_convert';
import { ImageUtil } from '../../kit/image_util';
import { TryAgain } from '../../kit/lists/try_again';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { push } from '../../kit/navigation/navigation';
import { ProviderWidget } from '../../kit/provider_widget';
import { S } from '../../text/s';
import { getLoginInfo } from '../../web/login_entity';
import { CustomMarkdownWidget } from './custom_markdown_widget';
import { HeadImage } from './head_image';
import styles from './news_detail_page.module.css';
import { NewsDetailViewModel } from './news_detail_view_model';
import type { NewsDetail } from './news_repository';

/** One article, which a signed-in user can like. */
export default function NewsDetailPage({ article }: { article: number }) {
  return (
    <main className={styles.page}>
      <WhiteAppBar title="" />
      <ProviderWidget
        create={() => new NewsDetailViewModel()}
        onModelReady={(model) => void model.getNewsDetail(article)}
      >
        {(model) =>
          model.detail ? (
            <article className={styles.article}>
              <Head detail={model.detail} />
              <CustomMarkdownWidget text={model.detail.MdContent ?? ''} />
              <LikeButton
                count={model.detail.Likes ?? 0}
                isLiked={model.isLiked}
                onTap={() => getLoginInfo() && void model.newsLike(article, !model.isLiked)}
              />
            </article>
          ) : model.isError ? (
            <TryAgain onRetry={() => void model.getNewsDetail(article)} />
          ) : (
            <Spinner size={36} />
          )
        }
      </ProviderWidget>
    </main>
  );
}

function Head({ detail }: { detail: NewsDetail }) {
  const { Title, CategoryID, CategoryName, Views = 0, CreatedAt } = detail;
  const facts = [`${Views} ${S.news_views}`];
  if (CreatedAt) facts.push(`${dateTimeConvert(CreatedAt)} ${S.news_release}`);
  return (
    <header>
      <HeadImage of={detail} />
      <h1>{Title}</h1>
      <p>
        {CategoryName && CategoryID !== undefined && (
          <button type="button" onClick={() => void push('newsCategoryPage', CategoryID)}>
            {CategoryName}
          </button>
        )}
        {facts.join(' · ')}
      </p>
    </header>
  );
}

interface LikeButtonProps {
  count: number;
  isLiked: boolean;
  onTap: () => void;
}

const LikeButton = ({ count, isLiked, onTap }: LikeButtonProps) => (
  <button
    type="button"
    className={styles.like}
    aria-label={S.like}
    aria-pressed={isLiked}
    onClick={() => onTap()}
  >
    <img src={ImageUtil.loadPng(isLiked ? 'icon_like_on' : 'icon_like_off')} alt="" />
    {count > 0 && <small>{count > 999 ? '999+' : count}</small>}
  </button>
);
