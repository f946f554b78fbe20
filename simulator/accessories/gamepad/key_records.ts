const wordAt = (bytes: number[], at: number) => (bytes[at] ?? 0) | ((bytes[at + 1] ?? 0) << 8);
const signedAt = (bytes: number[], at: number) => (wordAt(bytes, at) << 16) >> 16;

/** The point, or the points, that begin at a byte. */
const points = (bytes: number[], at = 0) =>
  bytes
    .slice(at)
    .flatMap((_, index) =>
      index % 4 ? [] : [`${signedAt(bytes, at + index)},${signedAt(bytes, at + index + 2)}`],
    )
    .join(' ');

/** What a key does, by the type of the record. */
const kinds: Record<number, (data: number[]) => string> = {
  0: () => 'nothing',
  1: (data) => `tap ${points(data)}`,
  2: (data) => `tap ${points(data, 2)} again and again, interval ${wordAt(data, 0)}`,
  3: (data) => `press ${points(data)}`,
  4: (data) => `press and release ${points(data)}`,
  5: (data) => `macro of ${data[0]}, delay ${wordAt(data, 1)}: ${points(data, 3)}`,
  6: (data) => `turn the view, sensitivity ${data[0]}, direction ${data[1]}`,
  7: (data) => `touch event ${points(data)}`,
};

/** Says in words what the records of a key make it do. */
export function describeKey(records: number[]): string {
  const [length, type = 0, ...rest] = records;
  if (!length) return '';
  const first = kinds[type]?.(rest.slice(0, length - 1)) ?? `unknown record ${type}`;
  return [first, describeKey(records.slice(length + 1))].filter(Boolean).join('; ');
}
