export const SUCCESS = 0;
export const REFUSED = -1001;
const FIVE_MINUTES = 300;

export const envelope = (Code: number, Data?: unknown, Message = '') =>
  Response.json({ Code, Message, Data });

export const refusal = () => envelope(REFUSED, undefined, 'Unauthorised');

/** Whether a request's time is given in seconds and now. */
export function isRecent(request: Request) {
  const time = request.headers.get('Timestamp') ?? '';
  return /^\d{10}$/.test(time) && Math.abs(Number(time) - Date.now() / 1000) < FIVE_MINUTES;
}
