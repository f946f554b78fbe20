import { http } from '../../plugins/http/http';
import { HttpError } from '../../plugins/http/http_error';
import { Log } from '../kit/log';
import { UnAuthorizedException } from '../kit/un_authorized_exception';
import { asObject } from './record';

type Texts = Record<string, string>;

interface Options {
  /** Added to the client's own headers, or put in their place. */
  headers?: Texts;
  query?: Texts;
}

export interface Client {
  address: string;
  headers?(): Texts | Promise<Texts>;
  /** Opens an answer that came closed, with the headers that were sent. */
  open?(answer: string, headers: Texts): Promise<string>;
  /** The names of an answer's code, message and data. */
  envelope: readonly [code: string, message: string, data: string];
  successCodes: readonly unknown[];
  /** Whether the service says with a code of its own that it refuses the app. */
  refuses?: boolean;
}

const REFUSED = -1001;
/** Tells who the user is, so it stays out of the log. */
const SECRET_HEADER = 'UnionId';

/** Epoch seconds, as every service wants them. */
export const requestTime = () => String(Math.round(Date.now() / 1000));

/** Puts path and query behind a base address, whichever of them brings the "/". */
export const addressOf = (base: string, path: string, query: Texts = {}) => {
  const address = (base + path).replace(/([^:])\/\/+/g, '$1/');
  const search = String(new URLSearchParams(query));
  return search ? `${address}?${search}` : address;
};

/** The client of one of the brand's services: answers the data out of its envelope. */
export class BaseHttp {
  constructor(private readonly client: Client) {}

  get(path: string, options?: Options) {
    return this.send('GET', path, undefined, options);
  }

  /** A body is sent as the JSON text that `JSON.stringify` makes of it. */
  post(path: string, body?: object, options?: Options) {
    return this.send('POST', path, body && JSON.stringify(body), options);
  }

  private async send(method: string, path: string, body?: string, options: Options = {}) {
    const headers = {
      ...(body !== undefined && { 'Content-Type': 'application/json; charset=utf-8' }),
      ...(await this.client.headers?.()),
      ...options.headers,
    };
    const url = addressOf(this.client.address, path, options.query);
    const shown = SECRET_HEADER in headers ? { ...headers, [SECRET_HEADER]: '…' } : headers;
    Log.d('api-request', `${method} ${url} data: ${body} headers: ${JSON.stringify(shown)}`);
    const received = (await http.send({ url, method, headers, body })).text();
    try {
      const text = this.client.open ? await this.client.open(received, headers) : received;
      Log.d('api-response', text);
      return this.unwrap(JSON.parse(text));
    } catch (cause) {
      throw new HttpError('other', cause instanceof Error ? cause.message : '', { cause });
    }
  }

  private unwrap(answer: unknown) {
    const { envelope, successCodes, refuses } = this.client;
    const [code, message, data] = envelope.map((name) => asObject(answer)[name]);
    if (successCodes.includes(code)) return data;
    if (refuses && code === REFUSED) throw new UnAuthorizedException();
    throw new Error(typeof message === 'string' ? message : '');
  }
}
