import { BehaviorSubject, skip } from 'rxjs';

/** Where short texts rest under a name: the browser's own storage, or memory. */
export type TextStore = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

export function memoryTexts(): TextStore {
  const texts = new Map<string, string>();
  return {
    getItem: (name) => texts.get(name) ?? null,
    setItem: (name, text) => void texts.set(name, text),
    removeItem: (name) => void texts.delete(name),
  };
}

/**
 * A record that outlives a restart. Whatever is missing, damaged or of another type has its initial
 * value, in the records within it too.
 */
export class KeptRecord<T extends object> {
  constructor(
    private readonly texts: TextStore,
    private readonly name: string,
    private readonly initial: T,
  ) {}

  get value(): T {
    return fit(this.read(), this.initial) as T;
  }

  /** Keeps new values; one that is undefined goes back to the initial one. */
  change(change: Partial<T>) {
    this.texts.setItem(this.name, JSON.stringify({ ...this.read(), ...change }));
  }

  private read() {
    try {
      const value: unknown = JSON.parse(this.texts.getItem(this.name) ?? '{}');
      return isRecord(value) ? value : {};
    } catch {
      return {};
    }
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const typeOf = (value: unknown) => (Array.isArray(value) ? 'array' : typeof value);

function fit(stored: unknown, initial: unknown): unknown {
  if (initial === undefined) return stored;
  if (stored === null || typeOf(stored) !== typeOf(initial)) return initial;
  if (!isRecord(stored) || !isRecord(initial)) return stored;
  const names = Object.keys({ ...initial, ...stored });
  return Object.fromEntries(names.map((name) => [name, fit(stored[name], initial[name])]));
}

/** A switch that stays as it is when the phone starts anew. */
export function keptSwitch(texts: TextStore, name: string, initially = true) {
  const kept = new KeptRecord(texts, name, { isOn: initially });
  const position = new BehaviorSubject(kept.value.isOn);
  position.pipe(skip(1)).subscribe((isOn) => kept.change({ isOn }));
  return position;
}
