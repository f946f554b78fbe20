import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { HeadImage } from './head_image';
import type { NewsBean } from './news_repository';
import styles from './news_widget.module.css';

/** A row of a list of articles, which opens its own. */
export function NewsWidget({ news }: { news: NewsBean }) {
  const { ID, Title = '', Brief, Views = 0 } = news;
  return (
    <button
      type="button"
      className={styles.row}
      disabled={ID === undefined}
      onClick={() => ID !== undefined && void push('newsDetailPage', ID, Title)}
    >
      <strong>{Title}</strong>
      <span className={styles.brief}>{Brief}</span>
      <HeadImage of={news} />
      <small>
        {Views} {S.news_views}
      </small>
    </button>
  );
}
