import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { firstRecord } from '../../../simulator/accessories/partner_pads/pad_record';
import { type Condition, switchesOf } from '../../../simulator/backends/switches';
import { whileLoading } from '../../app/kit/dialogs/loading_dialog';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { pause } from '../../app/kit/pause';
import { SpUtil } from '../../app/kit/sp_util';
import { StorageManager } from '../../app/kit/storage_manager';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { end, testedPad } from '../lists/lists.test.setup';
import type { Pad } from '../pad/pad';
import { ConfigType } from '../server/profile_entries';
import { profilesOf } from '../server/profile_server';
import { DeviceConfigs } from './device_configs';

vi.mock('../../app/kit/dialogs/toast');
vi.mock('../../app/kit/dialogs/loading_dialog', { spy: true });
type Tested = Awaited<ReturnType<typeof testedPad>>;

/** Where a record has how the sticks turn. */
const STICK_TURN = 15;
const VIBRATION = 93;
/** What the editor keeps of a profile's sticks. */
const sides = ['leftCurve_', 'rightCurve_'];
const { gamepad } = ConfigType;

let phone: Tested['phone'];
let accessory: Tested['accessory'];
let connect: Tested['connect'];
let pad: Pad;
/** What the user does in the editor: turns the sticks and saves, or leaves. */
interface Edit {
  turn: number;
  save?: string;
  /** How the server takes it. */
  profiles?: Condition;
  /** What the user does when it isn't stored, other than to leave. */
  next?: Edit;
}
let edit: Edit;
let configs: DeviceConfigs;

beforeAll(() => import('../../../simulator/backends/backends'));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  ({ phone, accessory, connect } = await testedPad('devPrismo2Lite'));
  await open();
});

/** Connects the pad and opens the page. */
async function open() {
  pad = await connect();
  configs = new DeviceConfigs(pad, async ({ set, store }) => {
    for (let done: Edit | undefined = edit; done; done = done.next) {
      const { turn, save, profiles } = done;
      if (profiles) switchesOf(phone.texts).change({ profiles });
      for (const side of sides) void SpUtil.putString(`${side}-1`, `${side}${turn}`);
      set.pa.stickTurn = turn;
      pad.motorSpeedIdx = 0x30 + turn;
      await pad.writeDeviceConfig(set);
      if (save === undefined) return;
      if (await store({ configName: save, configJson: JSON.stringify(set.toList(pad)) })) return;
      expect(held()[0]).toBe(turn);
    }
  });
  await end(configs.load());
}

const rows = () => configs.shown.rows.map(({ profile, isOn }) => `${profile.configName} ${isOn}`);
const profile = (name: string) => {
  const found = configs.profiles?.find(({ configName }) => configName === name);
  if (!found) throw new Error(`No ${name}`);
  return found;
};
const make = (turn: number, save?: string) => {
  edit = { turn, save };
  return end(configs.add());
};
const held = () =>
  [accessory.held, accessory.memory.value.kept].map(({ record }) => record[STICK_TURN]);
const levels = () =>
  [accessory.held, accessory.memory.value.kept].map(({ record }) => record[VIBRATION]);
const toasts = () => vi.mocked(showErrorToast).mock.calls.flat();

test('the pad keeps what is saved for it, and else gets back what it had', async () => {
  expect([rows(), configs.shown.onBoard]).toEqual([[], undefined]);
  await make(1);
  expect([rows(), held(), levels()]).toEqual([[], [0, 0], [0x33, 0x33]]);
  await make(1, 'Race');
  expect([rows(), held(), levels()]).toEqual([['Race true'], [1, 1], [0x31, 0x31]]);
  await make(2, 'Drift');
  expect([rows(), held()]).toEqual([
    ['Race false', 'Drift true'],
    [2, 2],
  ]);

  edit = { turn: 3, save: '' };
  await end(configs.edit(profile('Race')));
  expect([rows(), held()]).toEqual([
    ['Race false', 'Drift true'],
    [2, 2],
  ]);
  await end(configs.apply(profile('Race')));
  expect([rows(), held()]).toEqual([
    ['Race true', 'Drift false'],
    [3, 3],
  ]);
  edit = { turn: 4, save: '' };
  await end(configs.editOnBoard());
  expect([rows(), held()]).toEqual([
    ['Race true', 'Drift false'],
    [4, 4],
  ]);

  accessory.restart();
  await open();
  expect([rows(), held()]).toEqual([
    ['Race true', 'Drift false'],
    [4, 4],
  ]);
  await end(configs.apply());
  expect([rows(), held()]).toEqual([
    ['Race false', 'Drift false'],
    [0, 0],
  ]);
  expect(toasts()).toEqual([]);
});

/** Lets the pad act on what it is given only a moment later. */
function actLate() {
  let { held } = accessory;
  const set = (next: typeof held) =>
    void setTimeout(() => {
      held = next;
    }, 900);
  Object.defineProperty(accessory, 'held', { get: () => held, set });
}

test('a profile is on, though a slow pad tells at first what it held before', async () => {
  await make(1, 'Race');
  await make(2, 'Drift');
  actLate();
  await end(configs.apply(profile('Race')));
  expect(rows()).toEqual(['Race true', 'Drift false']);
});

test('a vibration that was only tried out on a slow pad is not taken for its own', async () => {
  await make(1, 'Race');
  actLate();
  configs = new DeviceConfigs(pad, async ({ set }) => {
    pad.motorSpeedIdx = 0x32;
    await pad.writeDeviceConfig(set);
    await pause(2000);
  });
  await end(configs.load());
  await end(configs.editOnBoard());
  expect(pad.motorSpeedIdx).toBe(0x31);
});

test.each([100, 600])(
  'an editor that opens %s ms after a slow pad was given a profile leaves it on',
  async (time) => {
    await make(1, 'Race');
    await make(2, 'Drift');
    actLate();
    const told: unknown[] = [];
    configs = new DeviceConfigs(pad, async ({ set }) => {
      await pad.tryOut(() => pad.writeDeviceConfig(set));
      const { record } = pad;
      await pause(3000);
      told.push(pad.record === record);
    });
    await end(configs.load());
    void configs.apply(profile('Race'));
    await vi.advanceTimersByTimeAsync(time);
    await end(configs.edit(profile('Drift')));
    expect([told, rows()]).toEqual([[true], ['Race true', 'Drift false']]);
  },
);

test('what the server refuses is edited on, and leaves no trace on the pad when it is given up', async () => {
  edit = { turn: 1, save: 'Race', profiles: 'refuses', next: { turn: 2 } };
  await end(configs.add());
  expect([toasts(), rows(), held(), levels()]).toEqual([
    ['Request timed out!'],
    [],
    [0, 0],
    [0x33, 0x33],
  ]);

  edit = { turn: 1, save: 'Race', next: { turn: 2, save: 'Race', profiles: 'works' } };
  await end(configs.add());
  expect([rows(), held()]).toEqual([['Race true'], [2, 2]]);
  edit = { turn: 3, save: '', profiles: 'refuses', next: { turn: 4, save: '' } };
  await end(configs.editOnBoard());
  expect([held(), levels()]).toEqual([
    [2, 2],
    [0x32, 0x32],
  ]);
});

test.each<Condition>(['broken', 'silent'])(
  'a configuration that is saved again because a %s answer got lost is stored once',
  async (profiles) => {
    const start = Date.now();
    let waited = 0;
    vi.mocked(showErrorToast).mockImplementationOnce(() => {
      waited = Date.now() - start;
    });
    const next: Edit = { turn: 1, save: 'Race', profiles: 'works' };
    edit = { turn: 1, save: 'Race', profiles, next };
    await end(configs.add());
    expect([toasts().length, rows(), held()]).toEqual([1, ['Race true'], [1, 1]]);
    expect(waited).toBeLessThan(17_000);
  },
);

test('a silent server holds up nobody who leaves the editor or turns a profile off', async () => {
  await make(1, 'Race');
  switchesOf(phone.texts).change({ profiles: 'silent' });
  edit = { turn: 2 };
  for (const [deed, turn] of [
    [() => configs.add(), 1],
    [() => configs.apply(), 0],
  ] as const) {
    void deed();
    await vi.advanceTimersByTimeAsync(3000);
    expect(vi.mocked(whileLoading).mock.settledResults.at(-1)?.type).toBe('fulfilled');
    expect(held()).toEqual([turn, turn]);
  }
});

test('what the sticks’ curves were made of is kept with a profile, and forgotten when it isn’t saved', async () => {
  const curves = (id: number) => sides.map((side) => SpUtil.getString(side + id));
  const made = (turn: number) => sides.map((side) => side + turn);
  await make(1, 'Race');
  const { id } = profile('Race');
  expect([curves(id), curves(-1)]).toEqual([made(1), ['', '']]);
  await make(2);
  expect(curves(-1)).toEqual(['', '']);
  edit = { turn: 3 };
  await end(configs.edit(profile('Race')));
  expect([curves(id), curves(-1)]).toEqual([made(1), ['', '']]);
  edit = { turn: 4, save: '' };
  await end(configs.edit(profile('Race')));
  expect([curves(id), curves(-1)]).toEqual([made(4), ['', '']]);
});

test('a profile has its sticks’ curves, though the pad goes while it is being stored', async () => {
  configs = new DeviceConfigs(pad, async ({ set, store }) => {
    for (const side of sides) void SpUtil.putString(`${side}-1`, side);
    void store({ configName: 'Race', configJson: JSON.stringify(set.toList(pad)) });
    pad.close();
  });
  await end(configs.load());
  await end(configs.add());
  const { id } = profile('Race');
  expect(sides.map((side) => SpUtil.getString(side + id))).toEqual(sides);
});

test.each([
  ['saved', 'Race', 1],
  ['left', undefined, 0],
])(
  'the pad ends as it should when the editor is %s while it is away for a moment',
  async (_, save, turn) => {
    configs = new DeviceConfigs(pad, async ({ set, store }) => {
      set.pa.stickTurn = 1;
      await pad.tryOut(() => pad.writeDeviceConfig(set));
      pad.drop();
      void pause(2000).then(() => pad.device && pad.open(pad.device));
      const configJson = JSON.stringify(set.toList(pad));
      if (save) await store({ configName: save, configJson });
    });
    await end(configs.load());
    await end(configs.add());
    expect([held(), toasts()]).toEqual([[turn, turn], []]);
  },
);

test('a pad that takes nothing as an editor closes gets back what it had, down to the vibration', async () => {
  let failing = pause(0);
  vi.spyOn(pad, 'apply').mockImplementationOnce((set) => {
    accessory.failsWrites = true;
    failing = pause(200).then(() => {
      accessory.failsWrites = false;
    });
    return pad.apply(set);
  });
  await make(1);
  await end(failing);
  await end(pause(5000));
  expect([held(), levels()]).toEqual([
    [0, 0],
    [0x33, 0x33],
  ]);
});

test('a code brings a configuration to another phone, whose pad keeps its own', async () => {
  await make(1, 'Race');
  await end(configs.apply());
  const share = vi.spyOn(configs.server, 'createShareCode');
  void configs.share(profile('Race'));
  await vi.advanceTimersByTimeAsync(100);
  const code = share.mock.settledResults[0]?.value.data;
  StorageManager.deviceId = 'phone-2';
  await end(configs.load());
  expect(rows()).toEqual([]);
  vi.spyOn(ChangeTimeDialog, 'askText').mockResolvedValue(code);
  await end(configs.import());
  expect([rows(), held()]).toEqual([['Race false'], [0, 0]]);
  await end(configs.apply(profile('Race')));
  expect([rows(), held()]).toEqual([['Race true'], [1, 1]]);
});

test('profiles that can’t be read, or stand for the usual one, hold up no others', async () => {
  const server = profilesOf(pad);
  for (const [configName, configJson] of [
    ['Torn', '[1,'],
    ['Usual', ''],
    ['Short', JSON.stringify(firstRecord(144).with(STICK_TURN, 1))],
  ] as const)
    await end(server.addConfig(gamepad, { configName, configJson }));
  await end(configs.load());
  expect(rows()).toEqual(['Torn false', 'Usual true', 'Short false']);
  edit = { turn: 2 };
  await end(configs.edit(profile('Torn')));
  expect([held(), toasts()]).toEqual([[0, 0], ['Configuration error']]);
  await end(configs.apply(profile('Short')));
  expect([rows(), accessory.held.record.length]).toEqual([
    ['Torn false', 'Usual false', 'Short true'],
    240,
  ]);
});

test('the editor opens what the pad holds by then', async () => {
  accessory.held = { ...accessory.held, record: accessory.held.record.with(STICK_TURN, 2) };
  const open = vi.fn(async () => undefined);
  await end(new DeviceConfigs(pad, open).editOnBoard());
  expect(open).toHaveBeenCalledWith(
    expect.objectContaining({
      set: expect.objectContaining({ pa: expect.objectContaining({ stickTurn: 2 }) }),
    }),
  );
});

test('nothing is edited before the pad has told what it holds', async () => {
  accessory.answers([0xd6], () => [], { times: 99 });
  accessory.restart();
  await open();
  expect(configs).toMatchObject({ hasFailed: true, profiles: undefined });
  await make(1, 'Race');
  expect([held(), toasts()]).toEqual([[0, 0], Array(2).fill('Connection error')]);
});
