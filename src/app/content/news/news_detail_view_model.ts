import { Log } from '../../kit/log';
import { ViewStateModel } from '../../kit/view_state_model';
import { type NewsDetail, NewsRepository } from './news_repository';

const log = (error: unknown) => Log.i('NewsDetailViewModel', error);

/** An article, and whether the user likes it. */
export class NewsDetailViewModel extends ViewStateModel {
  /** Unknown until it is loaded. */
  detail?: NewsDetail;
  isLiked = false;
  /** Whether the service counts the user's liking. */
  private isCounted = false;
  /** The service is told one liking after the other. */
  private reported = Promise.resolve();

  async getNewsDetail(article: number) {
    this.setBusy();
    NewsRepository.newsBrowse(article).catch(log); // for the service's statistics only
    try {
      this.detail = await NewsRepository.newsDetail(article);
      if (!this.detail) throw new Error('No such article');
      this.isLiked = this.isCounted = this.detail.UserLike === 1;
      this.setIdle();
    } catch (error) {
      this.setError(error);
    }
  }

  /** Counts the user's liking, or takes it back, at once, and undoes that if the service doesn't. */
  newsLike(article: number, isLiked: boolean) {
    const report = isLiked ? NewsRepository.newsLike : NewsRepository.newsCancelLike;
    this.showLike(isLiked);
    const reported = this.reported.then(async () => {
      try {
        await report(article);
        this.isCounted = isLiked;
      } catch (error) {
        log(error);
      }
      if (this.reported === reported) this.showLike(this.isCounted);
    });
    this.reported = reported;
    return reported;
  }

  private showLike(isLiked: boolean) {
    if (isLiked === this.isLiked) return;
    this.isLiked = isLiked;
    const { Likes = 0 } = this.detail ?? {};
    this.detail = { ...this.detail, Likes: Math.max(0, Likes + (isLiked ? 1 : -1)) };
    this.notifyListeners();
  }
}
