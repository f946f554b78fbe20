import { openDeviceId, sealAnswer } from './ciphers';
import { envelope, isRecent, refusal, SUCCESS, spoil } from './envelope';
import { picture } from './picture';
import type { Switches } from './switches';

const CALLER = '2827337159';

const categories = [
  { id: 1, name: 'News' },
  { id: 2, name: 'Tips' },
];
const titles = [
  'The Tonelet speaks with new voices',
  'How to keep a phone cool in summer',
  'A gamepad layout for shooters',
  'Behind the scenes of the hangar',
  'Five gestures that you may not know',
  'The cooler that fits into a pocket',
  'What low latency means',
  'Cleaning earbuds the right way',
  'Players meet at the kite festival',
  'One hand on the keyboard',
  'Light effects made by you',
  'A year of updates',
];
const articles = titles.map((title, index) => {
  const category = categories[index === 1 ? 1 : 0];
  return {
    ID: index + 1,
    CreatedAt: new Date(Date.now() - index * 40 * 3_600_000).toISOString(),
    Title: title,
    HeadImg: picture(title.charAt(0), index * 30),
    Views: 1200 - index * 90,
    Likes: index * 3,
    CategoryID: category?.id,
    CategoryName: category?.name,
    Brief: `${title}: what is new, and how to make the most of it.`,
  };
});
/** The articles that a user likes, as "user/article". */
const likes = new Set<string>();

/** The news. Each answer is sealed for the request that asked. */
export async function news(request: Request, { content }: Switches) {
  const header = (name: string) => request.headers.get(name) ?? '';
  const answer = async () => {
    if (header('VkAppID') !== CALLER || !isRecent(request)) return refusal();
    openDeviceId(header('IMEI'), CALLER, header('Model'));
    return respond(new URL(request.url).pathname, header('UnionId'));
  };
  const text = await (await spoil(await answer(), content)).text();
  return new Response(sealAnswer(text, header('Timestamp'), header('Model')));
}

function respond(path: string, user: string) {
  const [action, ...numbers] = path.replace('/v2/news/', '').split(/\/(?=\d)/);
  const [id = 0, page = 0, size = 0] = numbers.map(Number);
  const article = articles.find(({ ID }) => ID === id);
  const like = `${user}/${id}`;
  switch (action) {
    case 'category/list': {
      const News = articles.filter(({ CategoryID }) => CategoryID === id);
      const Category = {
        CategoryID: id,
        CategoryName: categories.find((category) => category.id === id)?.name,
        HeadImg: picture('✦', id * 150),
      };
      return envelope(SUCCESS, {
        Category,
        TotalCount: News.length,
        News: News.slice(page * size, (page + 1) * size),
      });
    }
    case 'detail':
      return envelope(
        SUCCESS,
        article && {
          ...article,
          MdContent: `${article.Brief}\n\n## In short\n\n- Charge your accessory.\n- Update it.\n- Play.`,
          UserLike: likes.has(like) ? 1 : 0,
        },
      );
    case 'report/view':
      if (article) article.Views++;
      return envelope(SUCCESS);
    case 'report/like':
    case 'report/like/cancel': {
      if (!article || !user) return refusal();
      const changed =
        action === 'report/like' ? !likes.has(like) && likes.add(like) : likes.delete(like);
      if (changed) article.Likes += action === 'report/like' ? 1 : -1;
      return envelope(SUCCESS);
    }
    default:
      return envelope(404, undefined, 'No such page');
  }
}
