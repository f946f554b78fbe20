import { ArrowLeft } from 'lucide-preact';
import { Fragment } from 'preact';
import { Spinner } from '../../kit/buttons/spinner';
import { RefreshView } from '../../kit/lists/refresh_view';
import { TryAgain } from '../../kit/lists/try_again';
import { back } from '../../kit/navigation/navigation';
import { ProviderWidget } from '../../kit/provider_widget';
import { S } from '../../text/s';
import { HeadImage } from './head_image';
import styles from './news_category_page.module.css';
import { NewsCategoryViewModel } from './news_category_view_model';
import { NewsWidget } from './news_widget';

/** The articles of a category under its picture. */
export default function NewsCategoryPage({ category }: { category: number }) {
  return (
    <main className={styles.page}>
      <ProviderWidget
        create={() => new NewsCategoryViewModel(category)}
        onModelReady={(model) => void model.newsCategoryList(false)}
      >
        {(model) =>
          model.category ? (
            <RefreshView
              onRefresh={() => model.newsCategoryList(false)}
              onLoading={model.hasMore ? () => model.newsCategoryList(true) : undefined}
            >
              <HeadImage of={model.category} />
              {model.news.map((news) => (
                <Fragment key={news.ID}>
                  <NewsWidget news={news} />
                  <hr />
                </Fragment>
              ))}
            </RefreshView>
          ) : model.isError ? (
            <TryAgain onRetry={() => void model.newsCategoryList(false)} />
          ) : (
            <Spinner size={36} />
          )
        }
      </ProviderWidget>
      <button type="button" className={styles.back} aria-label={S.goBack} onClick={() => back()}>
        <ArrowLeft />
      </button>
    </main>
  );
}
