/*
 * Serves the library's bytes under the request's path: 403 when the switch refuses, 404 when no
 * publication has the path, and a JSON type for names ending in .json.
 */
import type { Library } from './library';
import type { Switches } from './switches';

export async function files(request: Request, switches: Switches, library: Library) {
  if (switches.files === 'refuses') return new Response(null, { status: 403 });
  const { pathname } = new URL(request.url);
  const file = library.fileAt(pathname);
  if (!file) return new Response(null, { status: 404 });
  const type = pathname.endsWith('.json') ? 'application/json' : 'application/octet-stream';
  return new Response(new Uint8Array(file), { headers: { 'Content-Type': type } });
}
