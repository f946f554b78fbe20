import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { rooms } from './rooms';

const files = import.meta.glob<Record<string, unknown>>('/src/**/*_room.{ts,tsx}', { eager: true });

test('every accessory’s room is listed', () => {
  const listed: unknown[] = rooms;
  const forgotten = Object.entries(files).filter(([, exported]) =>
    Object.values(exported).some((room) => typeof room === 'object' && !listed.includes(room)),
  );
  expect(forgotten.map(([path]) => path)).toEqual([]);
});

test('the checker keeps every accessory’s room out of the floors below', () => {
  const rules = readFileSync('biome.json', 'utf8').match(/(?<=\*\*\/\{)[^}]*cooler[^}]*/g) ?? [];
  const folders = Object.keys(files).map(
    (path) => path.match(/^\/src\/(?:app\/)?(\w+)/)?.[1] ?? '',
  );
  const unknown = rules.map((rule) =>
    folders.filter((folder) => folder !== 'kit' && !rule.split(',').includes(folder)),
  );
  expect(unknown).toEqual([[], []]);
});
