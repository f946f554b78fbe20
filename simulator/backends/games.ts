/*
 * Answers two questions about one fixed list of games: which names contain a word, and what kind
 * of game a package is. The search needs only a known caller and a recent time, while the question
 * about a package must also be signed with the application key. The two reply in different shapes,
 * the search through the shared envelope and the other with lower-case fields.
 */
import { APPLICATION_KEY, sha1Of } from './ciphers';
import { envelope, isRecent, REFUSED, refusal, SUCCESS } from './envelope';
import { picture } from './picture';

const UNKNOWN_GAME = 1002;

/**
 * The order matters: a game's app_id is its place in this list plus one, so inserting or moving an
 * entry renumbers those after it.
 */
export const games = [
  { name: '风筝王 Kite King', packageName: 'com.example.kiteking' },
  { name: 'Lantern Race', packageName: 'com.example.lanternrace' },
  { name: 'Harbour Lights', packageName: 'com.example.harbourlights' },
  { name: 'Paper Armada', packageName: 'com.example.paperarmada' },
  { name: 'Sample Game', packageName: 'com.example.game' },
];

/** Finds games by a part of their name. */
export async function gameSearch(request: Request) {
  const { pathname, searchParams } = new URL(request.url);
  if (pathname !== '/v1/handle/search') return new Response(null, { status: 404 });
  if (request.headers.get('AppID') !== '20001' || !isRecent(request)) return refusal();
  // A missing or empty word is contained in every name and so finds all games.
  const word = (searchParams.get('appname') ?? '').toLowerCase();
  const found = games.filter(({ name }) => name.toLowerCase().includes(word));
  // The id comes from the whole list, not from the matches: "lantern" finds one game, yet its
  // app_id is "2". Its name has 12 characters, which gives the picture the hue 240.
  return envelope(
    SUCCESS,
    found.map(({ name, packageName }) => ({
      app_id: String(games.findIndex((game) => game.name === name) + 1),
      app_name: name,
      pkg_name: packageName,
      app_icon: picture(name.charAt(0), name.length * 20),
      button_url: `https://games.kitehangar.example/${packageName}`,
    })),
  );
}

/** Tells what kind of game a package is, to whoever signs the question. */
export async function appInformation(request: Request) {
  const { headers, url } = request;
  const packageName = new URL(url).searchParams.get('package_name');
  const caller = headers.get('AppID');
  // The parts must stand in this order, as the caller hashes the same text. A missing package name
  // enters it as "null".
  const signed = `AppID${caller}AppKey${APPLICATION_KEY}AppPkgName${packageName}Timestamp${headers.get('Timestamp')}`;
  if (caller !== '2000005070' || !isRecent(request) || headers.get('Sign') !== sha1Of(signed))
    return Response.json({ code: REFUSED, message: 'Unauthorised' });
  const game = games.find((known) => known.packageName === packageName);
  if (!game) return Response.json({ code: UNKNOWN_GAME, message: 'No such game' });
  return Response.json({
    code: SUCCESS,
    message: '',
    data: {
      app_category: {
        category: 'game',
        package_name: packageName,
        sub_category: 'adventure',
        display_name: game.name,
        app_tags: 'kites',
      },
    },
  });
}
