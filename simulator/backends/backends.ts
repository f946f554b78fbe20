import type { Accessory } from '../accessories/accessory';
import { pause } from '../phone/pause';
import { configuration, signedConfiguration } from './configuration';
import { documents } from './documents';
import { spoil } from './envelope';
import { files } from './files';
import { appInformation, gameSearch } from './games';
import { FILES, Library } from './library';
import { manuals } from './manuals';
import { news } from './news';
import { soundList } from './sound_list';
import type { Condition, Service, Switches } from './switches';

type Backend = (request: Request, switches: Switches, library: Library) => Promise<Response>;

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
  [`${FILES}/`, 'files', files],
];

const SLOW_TIME = 5000;
const PIECE = 16384;
const PIECE_TIME = 20;

/** What stands at an address, in the condition that its switch says. */
export function backendAt(url: string) {
  const found = backends.find(([address]) => url.startsWith(address));
  if (!found) return undefined;
  const [, service, backend] = found;
  return async (request: Request, switches: Switches, accessories: Accessory[]) => {
    const condition = switches[service];
    if (condition === 'away') throw new TypeError('Connection refused');
    if (condition === 'slow') await pause(SLOW_TIME);
    if (condition === 'refuses') disguise(request);
    const response = await backend(request, switches, await Library.of(accessories)).catch(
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
  const bytes = condition === 'damaged' ? whole.map((byte) => byte ^ 1) : whole;
  const isCut = condition === 'silent' || condition === 'broken';
  const end = isCut ? bytes.length >> 1 : bytes.length;
  let sent = 0;
  const body = new ReadableStream<Uint8Array>({
    async pull(stream) {
      if (sent > 0) await pause(PIECE_TIME);
      if (sent < end) stream.enqueue(bytes.subarray(sent, Math.min(sent + PIECE, end)));
      else if (condition === 'silent') await new Promise(() => {});
      else stream.close();
      sent += PIECE;
    },
  });
  const headers = condition === 'unannounced' ? undefined : { 'Content-Length': `${bytes.length}` };
  return new Response(body, { status: response.status, headers });
}
