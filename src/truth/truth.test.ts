import { beforeEach, expect, test, vi } from 'vitest';
import type { accessories as simulated } from '../../simulator/accessories/accessories';
import { coolerTypes } from '../../simulator/accessories/coolers/cooler_types';
import { padTypes } from '../../simulator/accessories/partner_pads/pad_types';
import { gamepad } from './gamepad';
import { gamingHeadset } from './gaming_headset';
import { gamingKeyboard } from './gaming_keyboard';
import { ek44Earbuds, ek50Earbuds } from './low_energy_earbuds';
import { partnerPad } from './partner_pads';
import { phoneCooler } from './phone_coolers';
import { ek38Earbuds, ek41Earbuds, vu40Earbuds } from './serial_earbuds';
import { walk } from './walk';

type Row = [name: string, rows: number, start: Parameters<typeof walk>[1]];

const accessories: Record<keyof typeof simulated, Row[]> = {
  ek38: [['EK38 earbuds', 300, ek38Earbuds]],
  vu40: [['VU40 earbuds', 300, vu40Earbuds]],
  ek41: [['EK41 earbuds', 300, ek41Earbuds]],
  ek44: [['EK44 earbuds', 300, ek44Earbuds]],
  ek50: [['EK50 earbuds', 300, ek50Earbuds]],
  gamepad: [['gamepad', 300, gamepad]],
  headset: [['gaming headset', 300, gamingHeadset]],
  keyboard: [['gaming keyboard', 300, gamingKeyboard]],
  partnerPads: padTypes.map((type) => [type.name, 300, partnerPad(type)]),
  coolers: coolerTypes.map((type) => [type.name, 100, phoneCooler(type)]),
};

beforeEach(() => void vi.useFakeTimers());

test.each(Object.values(accessories).flat())(
  'whatever happened, the app shows what the %s holds (%i rows)',
  async (_, rows, start) => {
    const wrong: unknown[] = [];
    for (let seed = 1; seed <= rows; seed++) {
      const { log, shown, held } = await walk(seed, start);
      vi.clearAllTimers();
      if (JSON.stringify(shown) !== JSON.stringify(held)) wrong.push({ seed, log, shown, held });
    }
    expect(wrong.slice(0, 1)).toEqual([]);
  },
);
