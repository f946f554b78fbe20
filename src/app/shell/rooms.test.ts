import { expect, test } from 'vitest';
import { rooms } from './rooms';

test('every accessory’s room is listed', () => {
  const files = import.meta.glob<Record<string, unknown>>('/src/**/*_room.{ts,tsx}', {
    eager: true,
  });
  const listed: unknown[] = rooms;
  const forgotten = Object.entries(files).filter(([, exported]) =>
    Object.values(exported).some((room) => typeof room === 'object' && !listed.includes(room)),
  );
  expect(forgotten.map(([path]) => path)).toEqual([]);
});
