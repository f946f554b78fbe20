import { expect, test } from 'vitest';
import { EQUIPMENT_TAB, MINE_TAB, tabOfMessage } from './tool_home_util';

test.each([
  ['{"tabLocation":"mine"}', MINE_TAB],
  ['{"tab":"game"}', MINE_TAB],
  ['{"tabLocation":"home","tab":"mine"}', EQUIPMENT_TAB],
  ['{"tabLocation":null,"tab":"mine"}', EQUIPMENT_TAB],
  ['{"tab":"elsewhere"}', EQUIPMENT_TAB],
  ['{}', EQUIPMENT_TAB],
  ['null', EQUIPMENT_TAB],
  ['', EQUIPMENT_TAB],
  ['{"tab":', EQUIPMENT_TAB],
  ['{"tab":{"deep":1}}', EQUIPMENT_TAB],
  ['{"tab":"toString"}', EQUIPMENT_TAB],
])('the message %s selects tab %i', (message, tab) => {
  expect(tabOfMessage(message)).toBe(tab);
});
