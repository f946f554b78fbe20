import { newsApi } from '../../web/clients';
import { asObject, type Fields, readFitting, readRows } from '../../web/record';

const categoryFields = { CategoryID: 'number', CategoryName: 'string', HeadImg: 'string' } as const;
const commonFields = {
  ID: 'number',
  CreatedAt: 'string',
  Title: 'string',
  HeadImg: 'string',
  Views: 'number',
  Likes: 'number',
  CategoryID: 'number',
  CategoryName: 'string',
} as const;
const newsFields = { ...commonFields, Brief: 'string' } as const;
const detailFields = {
  ...commonFields,
  MdContent: 'string',
  HtmlContent: 'string',
  /** 1 when this user has liked the article. */
  UserLike: 'number',
} as const;

export type CategoryBean = Fields<typeof categoryFields>;
/** An article as lists show it. */
export type NewsBean = Fields<typeof newsFields>;
export type NewsDetail = Fields<typeof detailFields>;

/** One page of a category. */
export interface CategoryNewList {
  Category: CategoryBean;
  TotalCount?: number;
  News: NewsBean[];
}

export const PAGE_SIZE = 10;

/** The brand's articles. */
export const NewsRepository = {
  async newsCategory(category: number, page: number): Promise<CategoryNewList> {
    const path = `/v2/news/category/list/${category}/${page}/${PAGE_SIZE}`;
    const data = asObject(await newsApi.get(path));
    return {
      Category: readFitting(data.Category, categoryFields),
      ...readFitting(data, { TotalCount: 'number' } as const),
      News: readRows(data.News ?? [], (item) => readFitting(item, newsFields)),
    };
  },

  /** Nothing when there is no such article. */
  async newsDetail(article: number): Promise<NewsDetail | undefined> {
    const data = await newsApi.get(`/v2/news/detail/${article}`);
    return data == null ? undefined : readFitting(data, detailFields);
  },

  newsBrowse: (article: number) => newsApi.post(`/v2/news/report/view/${article}`),
  newsLike: (article: number) => newsApi.post(`/v2/news/report/like/${article}`),
  newsCancelLike: (article: number) => newsApi.post(`/v2/news/report/like/cancel/${article}`),
};
