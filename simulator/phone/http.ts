/*
 * Carries the app's HTTP requests, either to a simulated back-end or to the browser's fetch, and
 * turns a failed exchange into a value rather than a rejection. Sending and downloading share that
 * exchange, which registers an abort controller under the request's id, so that cancelling and the
 * silence timer end it the same way. A download also emits progress and writes its body to the
 * disk.
 */
import type {
  HttpAnswer,
  HttpFailure,
  HttpMethods,
  HttpProgress,
  PhoneRequest,
} from '../../src/plugins/http/http';
import type { SimulatedPhone } from './simulated_phone';

/**
 * The phone's HTTP client. The simulated back-ends answer at their addresses, the net elsewhere.
 * They are reached in no time, so what a request can run into is silence.
 */
export function serveHttp(phone: SimulatedPhone) {
  const running = new Map<number, AbortController>();

  async function needNetwork() {
    const connectivity = await phone.invoke('phone/device_info', 'connectivity');
    if (connectivity === 'none') throw new TypeError('No network');
  }

  async function answer(request: Request) {
    await needNetwork();
    const { backendAt } = await import('../backends/backends');
    const backend = backendAt(request.url);
    return backend ? backend(request, phone) : fetch(request);
  }

  async function exchange(
    { id, url, method, headers, body, receiveTimeout }: PhoneRequest,
    onProgress?: (progress: HttpProgress) => void,
  ): Promise<HttpAnswer | HttpFailure> {
    const ending = new AbortController();
    const { signal } = ending;
    // Rejects with the abort's reason, so the race below ends even if a back-end pays no heed to
    // the signal.
    const ended = new Promise<never>((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason));
    });
    let silence: ReturnType<typeof setTimeout> | undefined;
    // Restarts the countdown; as each chunk calls it, the limit is on the gap between chunks, not
    // on the whole transfer.
    const listen = () => {
      clearTimeout(silence);
      silence = setTimeout(
        () => ending.abort(failure('receiveTimeout', `Nothing came for ${receiveTimeout} ms`)),
        receiveTimeout,
      );
    };
    running.set(id, ending);
    listen();
    try {
      if (!/^https?:/.test(url)) throw new TypeError(`No web address: ${url}`);
      const request = new Request(url, { method, headers, body, signal });
      const response = await Promise.race([answer(request), ended]);
      // Without the header the total is -1, which no count falls below, so the length check
      // passes.
      const total = Number(response.headers.get('Content-Length') ?? -1);
      const chunks: Uint8Array[] = [];
      let received = 0;
      const taking = new WritableStream<Uint8Array>({
        async write(chunk) {
          // Checked per chunk, so that losing the network midway fails the pipe and with it the
          // exchange.
          await needNetwork();
          listen();
          chunks.push(chunk);
          received += chunk.length;
          onProgress?.({ id, received, total });
        },
      });
      await response.body?.pipeTo(taking, { signal });
      if (received < total) throw new TypeError(`${received} of ${total} bytes came`);
      return { status: response.status, body: join(chunks, received) };
    } catch (error) {
      // Both abort paths pass a ready HttpFailure as the reason, which tells a timeout or a cancel
      // from a broken connection.
      return signal.aborted ? signal.reason : failure('connection', (error as Error).message);
    } finally {
      clearTimeout(silence);
      running.delete(id);
    }
  }

  phone.serve<HttpMethods>('phone/http', {
    send: (request) => exchange(request),
    async download({ path, ...request }) {
      const answer = await exchange(request, (progress) =>
        phone.emit('phone/http/progress', progress),
      );
      if ('failure' in answer) return answer;
      // Other statuses, such as 404, reach the app but leave the file at the path as it was.
      if (answer.status === 200) await phone.disk.change(path, () => answer.body);
      return { status: answer.status };
    },
    cancel: (id) => running.get(id)?.abort(failure('cancel', 'Cancelled')),
  });
}

const failure = (failure: HttpFailure['failure'], message: string): HttpFailure => ({
  failure,
  message,
});

function join(chunks: Uint8Array[], length: number) {
  const whole = new Uint8Array(length);
  let end = 0;
  for (const chunk of chunks) {
    whole.set(chunk, end);
    end += chunk.length;
  }
  return whole;
}
