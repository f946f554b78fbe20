import { eventChannel, MethodChannel } from '../channel';
import { HttpError, type HttpErrorType } from './http_error';

export interface HttpRequest {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  body?: string | Uint8Array;
  /** Milliseconds until the server must be reached. */
  connectTimeout?: number;
  /** The longest silence in milliseconds, before the answer as well as within it. */
  receiveTimeout?: number;
}

export type NumberedRequest = Required<Omit<HttpRequest, 'body'>> & {
  id: number;
  body?: string | Uint8Array;
};
export type HttpFailure = { failure: HttpErrorType; message: string };

export type HttpMethods = {
  send(request: NumberedRequest): Promise<{ status: number; body: Uint8Array } | HttpFailure>;
  /** Puts the whole answer in a file, or leaves what stands there when it does not all arrive. */
  download(request: NumberedRequest & { path: string }): Promise<{ status: number } | HttpFailure>;
  cancel(id: number): void;
};

export interface HttpProgress {
  id: number;
  received: number;
  /** -1 when the server has not announced it. */
  total: number;
}

const SILENCE = 45000;

const channel = new MethodChannel<HttpMethods>('phone/http');
const progress = eventChannel<HttpProgress>('phone/http/progress');
let lastId = 0;

/** Requests that the phone sends: with any header, to any server, and never without an end. */
export const http = {
  async send(request: HttpRequest, signal?: AbortSignal) {
    const answer = await run(request, signal, (numbered) => channel.invoke('send', numbered));
    return {
      status: answer.status,
      bytes: answer.body,
      text: () => new TextDecoder().decode(answer.body),
    };
  },

  /** True when the whole file has arrived at the path; false, in time, after any failure. */
  async download(
    url: string,
    path: string,
    onProgress?: (received: number, total: number) => void,
    signal?: AbortSignal,
  ) {
    const name = path.slice(path.lastIndexOf('/') + 1);
    if (['', '.', '..'].includes(name)) return false;
    try {
      await run({ url }, signal, async (request) => {
        const reports = progress.subscribe(({ id, received, total }) => {
          if (id === request.id) onProgress?.(received, total);
        });
        try {
          return await channel.invoke('download', { ...request, path });
        } finally {
          reports.unsubscribe();
        }
      });
      return true;
    } catch {
      return false;
    }
  },
};

async function run<Answer extends { status: number }>(
  request: HttpRequest,
  signal: AbortSignal | undefined,
  work: (request: NumberedRequest) => Promise<Answer | HttpFailure>,
) {
  if (signal?.aborted) throw new HttpError('cancel', 'Cancelled');
  const id = ++lastId;
  const cancel = () => void channel.invoke('cancel', id);
  signal?.addEventListener('abort', cancel);
  try {
    const answer = await work({
      method: 'GET',
      headers: {},
      connectTimeout: SILENCE,
      receiveTimeout: SILENCE,
      ...request,
      id,
    });
    if ('failure' in answer) throw new HttpError(answer.failure, answer.message);
    if (answer.status < 200 || answer.status > 299)
      throw new HttpError('response', `The server answered with status ${answer.status}`);
    return answer;
  } finally {
    signal?.removeEventListener('abort', cancel);
  }
}
