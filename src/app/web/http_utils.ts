import { http } from '../../plugins/http/http';
import { HttpError } from '../../plugins/http/http_error';
import { settings } from '../settings';
import { addressOf } from './base_http';

type Texts = Record<string, string>;

interface Request {
  method: string;
  data: Texts;
  onError: (error: HttpError) => void;
  headers?: Texts;
  query?: Texts;
}

export const HttpUtils = {
  /** Asks the game server; `:name` in the path stands for that entry of the data. */
  async request(
    path: string,
    { method, data, onError, headers, query }: Request,
  ): Promise<unknown> {
    let filled = path;
    for (const [name, value] of Object.entries(data))
      filled = filled.replaceAll(`:${name}`, () => value);
    try {
      const answer = await http.send({
        url: addressOf(settings.gameSearchAddress, filled, query),
        method,
        headers: { 'Content-Type': 'application/json; charset=utf-8', ...headers },
        body: JSON.stringify(data),
        connectTimeout: 10000,
        receiveTimeout: 3000,
      });
      return JSON.parse(answer.text());
    } catch (cause) {
      onError(
        cause instanceof HttpError ? cause : new HttpError('other', String(cause), { cause }),
      );
      return undefined;
    }
  },

  /** Every firmware and voice pack comes this way. */
  downloadFirmware: http.download,
};
