/*
 * Serves news lists, articles, views and likes, and encrypts each answer with a key drawn from the
 * request's time and model. The request is checked first, then respond picks the action from the
 * path, spoil may damage the JSON, and sealing comes last. Views and likes change the imported
 * articles in place, so later answers show them.
 */
import { articles, ownPicture } from './articles';
import { openDeviceId, sealAnswer } from './ciphers';
import { envelope, isRecent, refusal, SUCCESS, spoil } from './envelope';
import type { Switches } from './switches';

const CALLER = '2827337159';

const categories = new Map([
  [1, { CategoryName: 'News', HeadImg: ownPicture('gamebg') }],
  [2, { CategoryName: 'Tips', HeadImg: ownPicture('default_af_image') }],
]);
/** The articles that a user likes, as "user/article". */
const likes = new Set<string>();

/** The news. Each answer is sealed for the request that asked. */
export async function news(request: Request, { content }: Switches) {
  const header = (name: string) => request.headers.get(name) ?? '';
  const answer = async () => {
    if (header('VkAppID') !== CALLER || !isRecent(request)) return refusal();
    // Only the failure counts: an id that cannot be decrypted throws, and then nothing is sealed
    // either.
    openDeviceId(header('IMEI'), CALLER, header('Model'));
    return respond(new URL(request.url).pathname, header('UnionId'));
  };
  // Spoiling must come before sealing, as it works on readable JSON. Refusals take the same way
  // and are sealed too.
  const text = await (await spoil(await answer(), content)).text();
  return new Response(sealAnswer(text, header('Timestamp'), header('Model')));
}

function respond(path: string, user: string) {
  // Splits only at slashes before a digit, so actions keep their own: category/list/1/0/10 gives
  // "category/list" with id 1, page 0 and size 10.
  const [action, ...numbers] = path.replace('/v2/news/', '').split(/\/(?=\d)/);
  const [id = 0, page = 0, size = 0] = numbers.map(Number);
  const article = articles.find(({ ID }) => ID === id);
  const like = `${user}/${id}`;
  switch (action) {
    case 'category/list': {
      // Pages count from 0, and TotalCount covers the whole category. The list leaves out
      // MdContent, which the detail contains.
      const News = articles.filter(({ CategoryID }) => CategoryID === id);
      return envelope(SUCCESS, {
        Category: { CategoryID: id, ...categories.get(id) },
        TotalCount: News.length,
        News: News.slice(page * size, (page + 1) * size).map(({ MdContent, ...item }) => item),
      });
    }
    case 'detail':
      return envelope(
        SUCCESS,
        article && {
          ...article,
          CategoryName: categories.get(article.CategoryID)?.CategoryName,
          UserLike: likes.has(like) ? 1 : 0,
        },
      );
    case 'report/view':
      if (article) article.Views++;
      return envelope(SUCCESS);
    case 'report/like':
    case 'report/like/cancel': {
      if (!article || !user) return refusal();
      // True only if the set really changes, so liking twice or cancelling an absent like leaves
      // the count alone.
      const changed =
        action === 'report/like' ? !likes.has(like) && likes.add(like) : likes.delete(like);
      if (changed) article.Likes += action === 'report/like' ? 1 : -1;
      return envelope(SUCCESS);
    }
    default:
      return envelope(404, undefined, 'No such page');
  }
}
