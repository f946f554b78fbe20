import type { Condition } from './switches';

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

type Fault = (name: string, value: unknown) => unknown;

const inFields =
  (fault: Fault): Fault =>
  (name, value) =>
    typeof value === 'object' ? value : fault(name, value);

/** What can be wrong within an answer whose envelope is whole. */
const faults: Partial<Record<Condition, Fault>> = {
  mistyped: inFields((_, value) => (typeof value === 'string' ? 0 : `${value}`)),
  incomplete: inFields(() => undefined),
  patchy: (name, value) => (name === '0' ? null : value),
  astray: (name, value) => (name === 'FileUrl' ? `${value}?name=/..` : value),
};

/** The JSON answer as a service in this condition gives it. */
export async function spoil(response: Response, condition: Condition) {
  const fault = faults[condition];
  if (!fault || !response.headers.get('Content-Type')?.includes('json')) return response;
  const answer = JSON.parse(await response.text(), (name, value) =>
    /^(code|message)$/i.test(name) ? value : fault(name, value),
  );
  return Response.json(answer);
}
