import { beforeAll, beforeEach, expect, type Mock, test, vi } from 'vitest';
import { switchesOf } from '../../../simulator/backends/switches';
import { lightColorOf } from '../../app/kit/colors/color';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { end, testedPad } from '../lists/lists.test.setup';
import { builtInLights, newLight } from './built_in_lights';
import { DeviceLights } from './device_lights';
import { EditedColors } from './edited_colors';
import { fromJson, type LightData, toJson } from './light_data';
import { lightPayload, showLight } from './write_light';

vi.mock('../../app/kit/dialogs/toast');

type Setting = Awaited<ReturnType<typeof testedPad>>;
let phone: Setting['phone'];
let accessory: Setting['accessory'];
let lights: DeviceLights;
let openEditor: Mock<ConstructorParameters<typeof DeviceLights>[1]>;
/** What the user saves in the editor, if anything. */
let saved: LightData | undefined;

const RED = lightColorOf(0xff0000);
const GREEN = lightColorOf(0x00ff00);
const BLUE = lightColorOf(0x0000ff);
const blue: LightData = { ...newLight, mode: 5, same: true, leftList: [BLUE] };

beforeAll(() => import('../../../simulator/backends/backends'));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  const setting = await testedPad('devPrismo2');
  ({ phone, accessory } = setting);
  openEditor = vi.fn(async ({ isNew, store }) => {
    if (saved) await store({ configName: isNew ? 'Mine' : '', configJson: toJson(saved) });
  });
  lights = new DeviceLights(await setting.connect(), openEditor);
  await end(lights.load());
});

const held = () => [accessory.held, accessory.memory.value.kept].map(({ lights }) => lights);
const shownAs = (light: LightData) =>
  Array(2).fill({ 1: lightPayload(light, 'left'), 2: lightPayload(light, 'right') });

test.each<[string, Partial<LightData>, 'left' | 'right', number[]]>([
  ['one colour', { leftList: [RED] }, 'left', [1, 3, 0, 10, 255, 255, 255, 0, 0]],
  ['a speed of 100', { speed: 100, leftList: [RED] }, 'left', [1, 3, 0, 25, 255, 255, 255, 0, 0]],
  ['the slowest', { speed: 0, rightList: [GREEN] }, 'right', [2, 3, 0, 35, 255, 255, 0, 255, 0]],
  ['the same on both sides', blue, 'right', [2, 5, 0, 10, 255, 255, 0, 0, 255]],
])('a light with %s is told to the pad', (_, change, zone, told) => {
  expect(lightPayload({ ...newLight, ...change }, zone)).toEqual([0, 0, 0, ...told]);
});

test('a light is stored as a text, and what is no light is not read', () => {
  const two = { ...newLight, leftList: [BLUE, lightColorOf(0xff00ff)] };
  expect(toJson(two)).toBe(
    '{"mode":3,"speed":255,"bright":255,"same":false,"leftList":"[0, 0, 255]-[255, 0, 255]","rightList":"[255, 0, 255]"}',
  );
  expect(fromJson(toJson(two))).toEqual(two);
  const faulty = ['', '[]', '{"mode":3}', toJson(two).replace('255]', '256]')];
  const many = toJson({ ...two, leftList: Array(8).fill(RED) });
  expect([...faulty, many].map(fromJson)).toEqual(Array(5).fill(undefined));
});

test('a colour that was taken away comes back, and each side keeps at least one', () => {
  const colors = new EditedColors(newLight);
  const two = colors.add(newLight, 'left');
  expect(two).toMatchObject({ light: { leftList: [BLUE, RED] }, slot: { place: 1 } });
  const green = colors.with(two?.light ?? newLight, { zone: 'left', place: 1 }, GREEN);
  const one = colors.remove(green, 'left');
  expect(one).toMatchObject({ light: { leftList: [BLUE] }, slot: { place: 0 } });
  expect(colors.remove(one?.light ?? green, 'left')).toBeUndefined();
  expect(colors.add(one?.light ?? green, 'left')?.light.leftList).toEqual([BLUE, GREEN]);
  const full = { ...newLight, rightList: Array(7).fill(RED) };
  expect(colors.add(full, 'right')).toBeUndefined();
});

test('the pad shows and keeps the light that is on, also after others were tried out', async () => {
  expect(held()).toEqual([{}, {}]);
  await end(lights.chooseBuiltIn(3));
  const [, , , azure] = builtInLights;
  expect(held()).toEqual(shownAs(azure?.light ?? blue));
  saved = blue;
  await end(lights.add());
  expect(lights.active).toBeUndefined();
  const [mine] = lights.idle;
  if (!mine) throw new Error('It was not stored');
  await end(lights.turnOn(mine));
  expect([lights.active?.configName, lights.idle]).toEqual(['Mine', []]);
  expect(held()).toEqual(shownAs(blue));

  saved = undefined;
  accessory.held.lights = {};
  await end(lights.edit(mine));
  expect(held()).toEqual(shownAs(blue));
  await end(lights.load());
  expect(lights.active?.configName).toBe('Mine');
  await end(lights.turnOn());
  expect(held()).toEqual(shownAs(azure?.light ?? blue));
});

test('a built-in light stays on that was chosen before the list had come', async () => {
  saved = blue;
  await end(lights.add());
  await end(lights.turnOn(lights.idle[0]));
  const server = switchesOf(phone.texts);
  server.change({ profiles: 'refuses' });
  const next = new DeviceLights(lights.pad, async () => undefined);
  await end(next.load());
  await end(next.chooseBuiltIn(3));
  server.change({ profiles: 'works' });
  for (let times = 0; times < 2; times++) {
    await end(next.load());
    expect([next.active, held()]).toEqual([undefined, shownAs(builtInLights[3]?.light ?? blue)]);
  }
});

test('a light stays on that was turned on while an older list was on its way', async () => {
  saved = blue;
  await end(lights.add());
  switchesOf(phone.texts).change({ profiles: 'slow' });
  const loading = lights.load();
  await vi.advanceTimersByTimeAsync(6000);
  await end(Promise.all([lights.turnOn(lights.idle[0]), loading]));
  expect([lights.active?.configName, held()]).toEqual(['Mine', shownAs(blue)]);
});

test('a list that comes late leaves the light that is being tried out', async () => {
  await end(lights.chooseBuiltIn(3));
  const next = new DeviceLights(lights.pad, async () => {
    await showLight(lights.pad, blue);
    await next.load();
    expect(held()[0]).toEqual(shownAs(blue)[0]);
    return undefined;
  });
  await end(next.add());
  expect(held()).toEqual(shownAs(builtInLights[3]?.light ?? blue));
});

test('no light is made before the pad has told whose it will be', async () => {
  const { accessory, connect } = await testedPad('devPrismo2');
  accessory.answers([0xef], () => [], { times: 2 });
  const openEditor = vi.fn(async () => undefined);
  const lights = new DeviceLights(await connect(), openEditor);
  await end(lights.add());
  expect(openEditor).not.toHaveBeenCalled();
  expect(vi.mocked(showErrorToast).mock.calls).toEqual([['Connection error']]);
  await end(lights.add());
  expect(openEditor).toHaveBeenCalled();
});

test('a light that the server refuses is edited on, and gone from the pad when it is given up', async () => {
  await end(lights.chooseBuiltIn(3));
  const server = switchesOf(phone.texts);
  const mine = { configName: 'Mine', configJson: toJson(blue) };
  openEditor.mockImplementation(async ({ store }) => {
    server.change({ profiles: 'refuses' });
    await showLight(lights.pad, blue);
    expect(await store(mine)).toBe(false);
    expect(held()[0]).toEqual(shownAs(blue)[0]);
  });
  await end(lights.add());
  expect(vi.mocked(showErrorToast).mock.calls).toEqual([['Request timed out!']]);
  expect([lights.idle, held()]).toEqual([[], shownAs(builtInLights[3]?.light ?? blue)]);

  openEditor.mockImplementation(async ({ store }) => {
    expect(await store(mine)).toBe(false);
    server.change({ profiles: 'works' });
    expect(await store(mine)).toBe(true);
  });
  await end(lights.add());
  expect(lights.idle).toMatchObject([mine]);
});

test('a light that the pad does not take is not on, and the pad ends with the one that is', async () => {
  const [, , , azure, violet] = builtInLights;
  await end(lights.chooseBuiltIn(3));
  saved = blue;
  await end(lights.add());
  const take = accessory.receive.bind(accessory);
  const receive = vi.spyOn(accessory, 'receive');
  const fail = () => {
    throw new Error('The pad takes nothing');
  };
  for (const choose of [
    () => lights.chooseBuiltIn(4),
    () => lights.turnOn(lights.idle[0]),
    async () => void (await Promise.all([4, 5].map((index) => lights.chooseBuiltIn(index)))),
  ]) {
    // Half of it gets through.
    receive.mockImplementation(fail).mockImplementationOnce(take).mockImplementationOnce(take);
    await end(choose());
    expect([lights.active, lights.builtIn]).toEqual([undefined, azure]);
    expect(vi.mocked(showErrorToast)).toHaveBeenLastCalledWith('Error');
    await vi.advanceTimersByTimeAsync(5000);
    receive.mockImplementation(take);
    await vi.advanceTimersByTimeAsync(16_000);
    expect(held()).toEqual(shownAs(azure?.light ?? blue));
  }
  await end(lights.load());
  expect(lights.active).toBeUndefined();
  await end(lights.chooseBuiltIn(4));
  await vi.advanceTimersByTimeAsync(60_000);
  expect([lights.builtIn, held()]).toEqual([violet, shownAs(violet?.light ?? blue)]);
});

test('a light is on without the server, and a pad that has gone is told', async () => {
  switchesOf(phone.texts).change({ profiles: 'refuses' });
  await end(lights.chooseBuiltIn(3));
  expect(held()).toEqual(shownAs(builtInLights[3]?.light ?? blue));
  accessory.restart();
  await end(lights.chooseBuiltIn(0));
  expect(vi.mocked(showErrorToast)).toHaveBeenLastCalledWith('Error');
});

test('a pad that goes while a light is edited is told by its home alone', async () => {
  await end(lights.chooseBuiltIn(3));
  openEditor.mockImplementation(async () => lights.pad.close());
  await end(lights.add());
  expect(vi.mocked(showErrorToast)).not.toHaveBeenCalled();
});
