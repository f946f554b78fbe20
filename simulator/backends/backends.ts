/*
 * Answers the app's requests in place of its services. An address is matched to a backend once,
 * and the handler this gives reads the switches at each request. The service's condition may end
 * the request early, delay it or alter it; otherwise the backend answers, spoil may change that
 * answer, and deliver sends it in pieces. An address that nothing matches gives undefined.
 */
import { pause } from '../phone/pause';
import type { SimulatedPhone } from '../phone/simulated_phone';
import type { TextStore } from '../phone/storage';
import { configuration, signedConfiguration } from './configuration';
import { documents } from './documents';
import { spoil } from './envelope';
import { files } from './files';
import { appInformation, gameSearch } from './games';
import { FILES, Library } from './library';
import { manuals } from './manuals';
import { news } from './news';
import { profiles } from './profiles';
import { soundList } from './sound_list';
import { type Condition, type Service, type Switches, switchesOf } from './switches';

type Backend = (
  request: Request,
  switches: Switches,
  library: Library,
  texts: TextStore,
) => Promise<Response>;

/** Where each service stands; the first address that fits counts. */
const backends: [address: string, service: Service, backend: Backend][] = [
  ['https://apps.kitehangar.example/', 'appInformation', appInformation],
  ['http://games.kitehangar.example:7081/', 'gameSearch', gameSearch],
  ['https://config.kitehangar.example/', 'signedConfiguration', signedConfiguration],
  ['http://config.kitehangar.example:8088/', 'configuration', configuration],
  ['https://content.kitehangar.example/v1/', 'soundList', soundList],
  ['https://content.kitehangar.example/', 'content', news],
  ['https://documents.kitehangar.example/', 'documents', documents],
  ['https://manuals.kitehangar.example/', 'documents', manuals],
  ['https://manuals-en.kitehangar.example/', 'documents', manuals],
  ['https://pad-manuals', 'documents', manuals],
  [`${FILES}/`, 'files', files],
  ['http://profiles.kitehangar.example:8080/', 'profiles', profiles],
];

/** What comes from elsewhere, so that the request never reaches its service. */
const strangers: Partial<Record<Condition, () => Response>> = {
  // Made anew for each request, since the body of a response can be read only once.
  fails: () => new Response(null, { status: 500 }),
  webPage: () => new Response('<!doctype html><title>Sign in to this network</title>'),
};

const SLOW_TIME = 5000;
const PIECE = 16384;
const PIECE_TIME = 20;

/** What stands at an address, in the condition that its switch says. */
export function backendAt(url: string) {
  // The order of the list matters: the sound list has to stand before the content service, whose
  // shorter address fits it too.
  const found = backends.find(([address]) => url.startsWith(address));
  if (!found) return undefined;
  const [, service, backend] = found;
  return async (request: Request, { texts, accessories }: SimulatedPhone) => {
    const switches = switchesOf(texts).value;
    const condition = switches[service];
    // A fetch that can't reach its server rejects with a TypeError as well, so the app sees no
    // response at all.
    if (condition === 'away') throw new TypeError('Connection refused');
    const stranger = strangers[condition];
    if (stranger) return stranger();
    if (condition === 'slow') await pause(SLOW_TIME);
    // Changes the headers of the request itself, so it has to happen before the backend reads
    // them.
    if (condition === 'refuses') disguise(request);
    const library = await Library.of(accessories);
    // A backend that rejects becomes an answer with status 400 and the error as its text, which
    // still passes through the condition below.
    const response = await backend(request, switches, library, texts).catch(
      (error) => new Response(String(error), { status: 400 }),
    );
    return deliver(await spoil(response, condition), condition);
  };
}

/** Makes the request come from a caller whom no service knows. */
function disguise({ headers }: Request) {
  headers.set('AppID', '0');
  headers.set('VkAppID', '0');
}

/** Sends the answer piece by piece, as a network does. */
async function deliver(response: Response, condition: Condition) {
  const whole = new Uint8Array(await response.arrayBuffer());
  // Flips the last bit of each byte, so the length stays right and only the content is wrong.
  const bytes = condition === 'damaged' ? whole.map((byte) => byte ^ 1) : whole;
  const isCut = condition === 'silent' || condition === 'broken';
  // Of 40000 bytes a cut answer sends 20000: one piece of 16384 and one of 3616. The announced
  // length stays 40000, so the receiver can tell that something is missing.
  const end = isCut ? bytes.length >> 1 : bytes.length;
  let sent = 0;
  const body = new ReadableStream<Uint8Array>({
    async pull(stream) {
      // No pause before the first piece. After the last one a silent answer hangs for good, while
      // a broken one closes as if it were complete.
      if (sent > 0) await pause(PIECE_TIME);
      if (sent < end) stream.enqueue(bytes.subarray(sent, Math.min(sent + PIECE, end)));
      else if (condition === 'silent') await new Promise(() => {});
      else stream.close();
      sent += PIECE;
    },
  });
  // The backend's own headers aren't passed on; the length is the only one set here.
  const headers = condition === 'unannounced' ? undefined : { 'Content-Length': `${bytes.length}` };
  const status = condition === 'created' ? 201 : response.status;
  return new Response(body, { status, headers });
}
