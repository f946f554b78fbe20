const REPORT_LENGTH = 18;

const modifiers: Record<number, number> = { 1: 224, 2: 225, 4: 226 };
const mouseButtons: Record<number, number> = { 1: 240, 2: 241, 8: 243, 16: 244 };

/** The codes of the keys in a report of the keyboard; none in anything else. */
export function pressedKeysIn(report: Uint8Array) {
  if (report.length !== REPORT_LENGTH || report[1] !== REPORT_LENGTH) return [];
  const { 3: mouse = 0, 9: modifier = 0, 10: key } = report;
  return [key, modifiers[modifier], mouseButtons[mouse]].filter(
    (code) => code !== undefined && code !== 0,
  ) as number[];
}

/** Which of its combined keys the keyboard tells of, if it does. */
export function combinedKeyIn({ length, 2: code = 0, 3: data = 0 }: Uint8Array) {
  const isCombined = code === 0xfa || (data === 1 && (code === 0xf8 || code === 0xf9));
  return length === 5 && isCombined ? { code, data } : undefined;
}
