import { expect, test } from 'vitest';
import { coolerTypes as simulated } from '../../../simulator/accessories/coolers/cooler_types';
import { Util } from '../kit/util';
import { chosenFan } from './cooler_fan_modes';
import { coolerTypes, typeNamed } from './cooler_types';

test('each cooler is known by the name that it advertises', () => {
  const known = [...coolerTypes].flatMap(([kind, { names }]) => names.map((name) => [name, kind]));
  expect(known.map(([name]) => [name, Util.getVKDeviceType(`${name}`)])).toEqual(known);
  expect(known.map(([name]) => name).sort()).toEqual(simulated.map(({ name }) => name).sort());
});

test.each(simulated)('$name is spoken to as it wants', (cooler) => {
  const type = typeNamed(cooler.name);
  const { fan, fanLevels, updateTarget, secondEdition } = type;
  expect(Object.keys(cooler.fanModes)).toEqual(
    expect.arrayContaining(fan.choices.map(({ mode }) => `${mode}`)),
  );
  const isKnown = (mode: number) => chosenFan(fan, mode) || mode in fanLevels;
  expect(Object.keys(cooler.fanModes).filter((mode) => !isKnown(Number(mode)))).toEqual([]);
  expect([updateTarget, secondEdition?.updateTarget]).toEqual([
    cooler.target,
    cooler.second?.target,
  ]);
  expect(type.lowestTemperature !== undefined).toBe(cooler.reading === 'degrees');
  expect(type.lastUnprepared).toBe(cooler.asksAfter);
});
