export type HttpErrorType =
  | 'connectTimeout'
  | 'sendTimeout'
  | 'receiveTimeout'
  /** The address could not be reached, or the connection broke. */
  | 'connection'
  /** A status outside 200 to 299. */
  | 'response'
  | 'cancel'
  /** The answer was of no use; `cause` is what was wrong with it. */
  | 'other';

/** Why a request failed. */
export class HttpError extends Error {
  override readonly name = 'HttpError';

  constructor(
    readonly type: HttpErrorType,
    message: string,
    options?: ErrorOptions,
  ) {
    super(message, options);
  }
}
