import { ViewStateModel } from '../../kit/view_state_model';
import { type CategoryBean, type NewsBean, NewsRepository, PAGE_SIZE } from './news_repository';

/** A category of the news, as far as it is loaded. */
export class NewsCategoryViewModel extends ViewStateModel {
  /** Unknown until the first answer. */
  category?: CategoryBean;
  news: NewsBean[] = [];
  hasMore = false;
  private page = 0;

  constructor(private readonly id: number) {
    super();
  }

  /** Loads the next page, or the first one anew. Answers false after a failure, which keeps all. */
  async newsCategoryList(loadMore: boolean) {
    const page = loadMore ? this.page + 1 : 0;
    this.setBusy();
    try {
      const { Category, TotalCount, News } = await NewsRepository.newsCategory(this.id, page);
      this.page = page;
      this.category = Category;
      const known = loadMore ? this.news : [];
      // What was published meanwhile has moved known articles onto this page.
      const isKnown = ({ ID }: NewsBean) => ID !== undefined && known.some((one) => one.ID === ID);
      this.news = [...known, ...News.filter((one) => !isKnown(one))];
      const asked = (page + 1) * PAGE_SIZE;
      // A service that doesn't count may say 0, and answer its last page for all later ones.
      this.hasMore = TotalCount
        ? News.length > 0 && asked < TotalCount
        : this.news.length > known.length;
      this.setIdle();
      return true;
    } catch (error) {
      this.setError(error);
      return false;
    }
  }
}
