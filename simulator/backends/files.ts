import type { Library } from './library';
import type { Switches } from './switches';

export async function files(request: Request, switches: Switches, library: Library) {
  if (switches.files === 'refuses') return new Response(null, { status: 403 });
  const file = library.fileAt(new URL(request.url).pathname);
  return file ? new Response(new Uint8Array(file)) : new Response(null, { status: 404 });
}
