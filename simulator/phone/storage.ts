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

/** A record that outlives a restart. Whatever is missing or damaged has its initial value. */
export class KeptRecord<T extends object> {
  constructor(
    private readonly texts: TextStore,
    private readonly name: string,
    private readonly initial: T,
  ) {}

  get value(): T {
    return { ...this.initial, ...readObject(this.texts.getItem(this.name)) };
  }

  /** Keeps new values; one that is undefined goes back to the initial one. */
  change(change: Partial<T>) {
    const kept = readObject(this.texts.getItem(this.name));
    this.texts.setItem(this.name, JSON.stringify({ ...kept, ...change }));
  }
}

function readObject(text: string | null): object {
  try {
    const value = JSON.parse(text ?? '{}');
    return typeof value === 'object' && !Array.isArray(value) ? (value ?? {}) : {};
  } catch {
    return {};
  }
}
