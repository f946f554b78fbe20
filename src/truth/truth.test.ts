import { beforeEach, expect, test, vi } from 'vitest';
import { ek38Earbuds } from './ek38_earbuds';
import { walk } from './walk';

const accessories = {
  'EK38 earbuds': ek38Earbuds,
};
const ROWS = 300;

beforeEach(() => void vi.useFakeTimers());

test.each(Object.entries(accessories))(
  'whatever happened, the app shows what the %s hold',
  async (_, start) => {
    const wrong: unknown[] = [];
    for (let seed = 1; seed <= ROWS; seed++) {
      const { log, shown, held } = await walk(seed, start);
      vi.clearAllTimers();
      if (JSON.stringify(shown) !== JSON.stringify(held)) wrong.push({ seed, log, shown, held });
    }
    expect(wrong.slice(0, 1)).toEqual([]);
  },
);
