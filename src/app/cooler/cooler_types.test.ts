import { expect, test } from 'vitest';
import { coolerTypes as simulated } from '../../../simulator/accessories/coolers/cooler_types';
import { Util } from '../kit/util';
import { coolerTypes } from './cooler_types';

test('each cooler is known by the name that it advertises', () => {
  const known = [...coolerTypes].flatMap(([kind, { names }]) => names.map((name) => [name, kind]));
  expect(known.map(([name]) => [name, Util.getVKDeviceType(`${name}`)])).toEqual(known);
  expect(known.map(([name]) => name).sort()).toEqual(simulated.map(({ name }) => name).sort());
});
