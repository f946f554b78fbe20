import { Log } from '../../kit/log';
import { ViewStateModel } from '../../kit/view_state_model';
import { type NewsDetail, NewsRepository } from './news_repository';

/** Reports are for the service's statistics; the user needs to know nothing of their failure. */
const ignore = (error: unknown) => Log.i('NewsDetailViewModel', error);

/** An article, and whether the user likes it. */
export class NewsDetailViewModel extends ViewStateModel {
  /** Unknown until it is loaded. */
  detail?: NewsDetail;
  isLiked = false;

  async getNewsDetail(article: number) {
    this.setBusy();
    NewsRepository.newsBrowse(article).catch(ignore);
    try {
      this.detail = await NewsRepository.newsDetail(article);
      if (!this.detail) throw new Error('No such article');
      this.isLiked = this.detail.UserLike === 1;
      this.setIdle();
    } catch (error) {
      this.setError(error);
    }
  }

  /** Takes the user's liking, or takes it back, and counts it at once. */
  newsLike(article: number, isLiked: boolean) {
    this.isLiked = isLiked;
    const report = isLiked ? NewsRepository.newsLike : NewsRepository.newsCancelLike;
    report(article).catch(ignore);
    const { Likes = 0 } = this.detail ?? {};
    this.detail = { ...this.detail, Likes: Math.max(0, Likes + (isLiked ? 1 : -1)) };
    this.notifyListeners();
  }
}
