import { eventChannel, MethodChannel } from '../channel';
import { HttpError, type HttpErrorType } from './http_error';

export interface HttpRequest {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  body?: string | Uint8Array<ArrayBuffer>;
  /** Milliseconds until the server must be reached. */
  connectTimeout?: number;
  /** The longest silence in milliseconds, before the answer as well as within it. */
  receiveTimeout?: number;
}

/** A request as the phone gets it. */
export type PhoneRequest = Required<Omit<HttpRequest, 'body'>> &
  Pick<HttpRequest, 'body'> & { id: number };

export interface HttpAnswer {
  status: number;
  body: Uint8Array;
}

export interface HttpFailure {
  failure: HttpErrorType;
  message: string;
}

export type HttpMethods = {
  send(request: PhoneRequest): HttpAnswer | HttpFailure;
  /**
   * Puts a whole answer with status 200 into the file, and leaves the path alone otherwise. Makes
   * missing folders.
   */
  download(request: PhoneRequest & { path: string }): Pick<HttpAnswer, 'status'> | HttpFailure;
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

/** Requests that the phone sends: with any header, to any server, and each with an end. */
export const http = {
  /** Fails with an `HttpError`. */
  async send(request: HttpRequest, signal?: AbortSignal) {
    const { status, body } = await run(request, signal, (numbered) =>
      channel.invoke('send', numbered),
    );
    return { status, bytes: body, text: () => new TextDecoder().decode(body) };
  },

  /** True once the whole file stands at the path; false after any failure. */
  async download(
    url: string,
    path: string,
    onProgress?: (received: number, total: number) => void,
    signal?: AbortSignal,
  ) {
    const name = path.slice(path.lastIndexOf('/') + 1);
    if (['', '.', '..'].includes(name)) return false;
    const download = async (request: PhoneRequest) => {
      const reports = progress.subscribe(({ id, received, total }) => {
        if (id === request.id) onProgress?.(received, total);
      });
      try {
        return await channel.invoke('download', { ...request, path });
      } finally {
        reports.unsubscribe();
      }
    };
    return run({ url }, signal, download).then(
      ({ status }) => status === 200,
      () => false,
    );
  },
};

async function run<Answer extends { status: number }>(
  request: HttpRequest,
  signal: AbortSignal | undefined,
  work: (request: PhoneRequest) => Promise<Answer | HttpFailure>,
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
