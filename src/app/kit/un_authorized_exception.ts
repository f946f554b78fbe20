/** The cause of an `HttpError` when a service refuses the app. */
export class UnAuthorizedException extends Error {
  override readonly name = 'UnAuthorizedException';
}
