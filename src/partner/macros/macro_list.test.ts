import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { describeMacro } from '../../../simulator/accessories/partner_pads/describe';
import { type Condition, switchesOf } from '../../../simulator/backends/switches';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { pause } from '../../app/kit/pause';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { end, testedPad } from '../lists/lists.test.setup';
import { ConfigType } from '../server/profile_entries';
import { MacroList } from './macro_list';

vi.mock('../../app/kit/dialogs/toast');
type Tested = Awaited<ReturnType<typeof testedPad>>;

let phone: Tested['phone'];
let accessory: Tested['accessory'];
let connect: Tested['connect'];
let list: MacroList;
/** What the user does in the editor. */
let edit: ConstructorParameters<typeof MacroList>[1];

beforeAll(() => import('../../../simulator/backends/backends'));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  ({ phone, accessory, connect } = await testedPad('devPrismo2Lite'));
  await open();
});

/** Connects the pad and opens the page. */
async function open() {
  const pad = await connect();
  list = new MacroList(pad, (edited) => edit(edited));
  await end(list.load());
}

const press =
  (key: number, macroName?: string): typeof edit =>
  async ({ draft, store }) => {
    draft.setKeys(0, [key]);
    return macroName !== undefined && store({ ...draft.whole, macroName });
  };
const make = async (key: number, macroName: string) => {
  edit = press(key, macroName);
  await end(list.edit());
};
const macro = (name: string) => {
  const found = list.profiles?.find(({ macroName }) => macroName === name);
  if (!found) throw new Error(`No ${name}`);
  return found;
};
/** The key that each of the pad's macros presses, for as long as the pad lives. */
const kept = () =>
  [0, 1, 2, 3].map((place) => {
    const text = describeMacro(accessory.memory.value.kept.macros[place], 55);
    return text === 'nothing' ? '' : text.split(' ')[0];
  });
const toasts = () => vi.mocked(showErrorToast).mock.calls.flat();
const serverDoes = (profiles: Condition) => switchesOf(phone.texts).change({ profiles });

const [A, B, X] = [0, 1, 3];
const SAME_KEY = "Error：Same key 'In Use'";

test('a key runs one macro, which the pad has while it is in use', async () => {
  await make(A, 'Jump');
  await make(B, 'Roll');
  expect(kept()).toEqual(['', '', '', '']);
  await end(list.use(macro('Jump'), true));
  await end(list.use(macro('Roll'), true));
  expect([kept(), toasts()]).toEqual([['A', '', '', ''], [SAME_KEY]]);

  await end(list.changeRunKey(macro('Roll'), 25));
  await end(list.use(macro('Roll'), true));
  expect(kept()).toEqual(['A', '', 'B', '']);
  await end(list.changeRunKey(macro('Roll'), 23));
  await end(list.changeRunKey(macro('Roll'), 26));
  expect([kept(), toasts()]).toEqual([
    ['A', '', '', 'B'],
    [SAME_KEY, SAME_KEY],
  ]);
  await end(list.use(macro('Jump'), false));
  expect(kept()).toEqual(['', '', '', 'B']);
});

test('a macro that is saved while the pad is away is listed, and no failure is told', async () => {
  edit = (edited) => {
    list.pad.drop();
    return press(A, 'Jump')(edited);
  };
  await end(list.edit());
  expect([list.profiles?.map(({ macroName }) => macroName), toasts()]).toEqual([['Jump'], []]);
});

test('macros have one key each, though the list can’t be read after a change', async () => {
  await make(A, 'Jump');
  await make(B, 'Roll');
  vi.spyOn(list.server, 'queryMacroList').mockResolvedValue({ code: -10, msg: '' });
  await end(list.changeRunKey(macro('Jump'), 25));
  await end(list.changeRunKey(macro('Roll'), 25));
  await end(list.use(macro('Jump'), true));
  vi.mocked(showErrorToast).mockClear();
  await end(list.use(macro('Roll'), true));
  expect([kept(), toasts()]).toEqual([['', '', 'A', ''], [SAME_KEY]]);
  edit = press(X, 'Jump');
  await end(list.edit(macro('Jump')));
  expect(kept()).toEqual(['', '', 'X', '']);
});

test('macros have one key each, though the server is slow or its answers get lost', async () => {
  await make(A, 'Jump');
  await make(B, 'Roll');
  serverDoes('broken');
  await end(list.use(macro('Jump'), true));
  serverDoes('works');
  await end(list.use(macro('Roll'), true));
  expect([kept(), toasts()]).toEqual([
    ['A', '', '', ''],
    ['Network request failed!', SAME_KEY],
  ]);

  for (const [change, keys] of [
    [() => list.changeRunKey(macro('Jump'), 25), ['', '', 'A', '']],
    [() => list.use(macro('Jump'), false), ['', '', '', '']],
  ] as const) {
    serverDoes('broken');
    await end(change());
    serverDoes('works');
    await open();
    expect(kept()).toEqual(keys);
  }

  await end(list.changeRunKey(macro('Roll'), 25));
  const { changeMacroInUse } = list.server;
  vi.spyOn(list.server, 'changeMacroInUse').mockImplementationOnce(async (...given) => {
    await pause(3000);
    return changeMacroInUse(...given);
  });
  await end(Promise.all(['Jump', 'Roll'].map((name) => list.use(macro(name), true))));
  expect([kept(), toasts().at(-1)]).toEqual([['', '', 'A', ''], SAME_KEY]);
});

test('a macro that is switched on while another is being stored runs', async () => {
  await make(A, 'Jump');
  serverDoes('slow');
  edit = press(B, 'Roll');
  const making = list.edit();
  await vi.advanceTimersByTimeAsync(1000);
  await end(Promise.all([making, list.use(macro('Jump'), true)]));
  expect(kept()).toEqual(['A', '', '', '']);
});

test('a macro that is switched off while those in use are sent again stays off', async () => {
  await make(A, 'Jump');
  await make(B, 'Roll');
  await end(list.use(macro('Jump'), true));
  await end(list.changeRunKey(macro('Roll'), 25));
  await end(list.use(macro('Roll'), true));
  edit = async () => undefined;
  const editing = list.edit(macro('Jump'));
  await vi.advanceTimersByTimeAsync(200);
  await end(Promise.all([editing, list.use(macro('Roll'), false)]));
  expect(kept()).toEqual(['A', '', '', '']);
});

test('a macro is stored once and not edited on when only the answer got lost', async () => {
  const { server } = list;
  const { addMacro } = server;
  vi.spyOn(server, 'addMacro').mockImplementationOnce(async (macro) => {
    await addMacro(macro);
    return { code: -11, msg: '' };
  });
  const openEditor = vi.fn(press(X, 'Jump'));
  edit = openEditor;
  await end(list.edit());
  expect([openEditor.mock.calls.length, list.profiles?.length, toasts()]).toEqual([1, 1, []]);
});

test.each<[string, saved: string | undefined, key: string]>([
  ['is left', undefined, 'A'],
  ['is saved', 'Jump', 'X'],
])(
  'the pad runs what is tried out, and what the list shows once that %s',
  async (_, saved, key) => {
    await make(A, 'Jump');
    await end(list.use(macro('Jump'), true));
    edit = async (edited) => {
      await press(X, saved)(edited);
      await vi.advanceTimersByTimeAsync(100);
      expect(kept()).toEqual(['X', '', '', '']);
    };
    await end(list.edit(macro('Jump')));
    expect(kept()).toEqual([key, '', '', '']);
  },
);

test('a macro that the server refuses is edited on, and runs meanwhile', async () => {
  serverDoes('refuses');
  edit = async (edited) => {
    expect(await press(X, 'Jump')(edited)).toBe(false);
    await vi.advanceTimersByTimeAsync(1000);
    expect(kept()).toEqual(['X', '', '', '']);
    serverDoes('works');
    expect(await press(X, 'Jump')(edited)).toBe(true);
  };
  await end(list.edit());
  expect(toasts()).toEqual(['Request timed out!']);
  expect([kept(), macro('Jump').inUse]).toEqual([['', '', '', ''], false]);
});

test('a list that comes late leaves what is being tried out on the pad', async () => {
  list = new MacroList(list.pad, (edited) => edit(edited));
  edit = async (edited) => {
    await press(X)(edited);
    await list.load();
    expect(kept()).toEqual(['X', '', '', '']);
    return undefined;
  };
  await end(list.edit());
  expect(kept()).toEqual(['', '', '', '']);
});

test('macros that the pad did not take at once come onto it and off it by themselves', async () => {
  await make(A, 'Jump');
  await make(B, 'Roll');
  await end(list.changeRunKey(macro('Roll'), 25));
  for (const [inUse, keys] of [
    [true, ['A', '', 'B', '']],
    [false, ['', '', '', '']],
  ] as const) {
    accessory.failsWrites = true;
    for (const name of ['Jump', 'Roll']) await end(list.use(macro(name), inUse));
    expect(toasts().at(-1)).toBe('Error');
    await vi.advanceTimersByTimeAsync(5000);
    accessory.failsWrites = false;
    await vi.advanceTimersByTimeAsync(16_000);
    expect(kept()).toEqual(keys);
  }
});

test('what was tried out on a pad that went meanwhile is taken off it later', async () => {
  edit = async (edited) => {
    await press(X)(edited);
    await vi.advanceTimersByTimeAsync(100);
    accessory.restart();
    return undefined;
  };
  await end(list.edit());
  expect(kept()).toEqual(['X', '', '', '']);
  await open();
  expect(kept()).toEqual(['', '', '', '']);
});

test.each([
  ['', false],
  [', though an editor opens before the list has come', true],
])(
  'all macros that were switched off while the pad was away are taken off it later%s',
  async (_, isEarly) => {
    await make(A, 'Jump');
    await end(list.use(macro('Jump'), true));
    await make(B, 'Roll');
    await end(list.changeRunKey(macro('Roll'), 25));
    await end(list.use(macro('Roll'), true));
    list.pad.close();
    for (const name of ['Jump', 'Roll']) await end(list.use(macro(name), false));
    expect(kept()).toEqual(['A', '', 'B', '']);
    if (isEarly) {
      list = new MacroList(await connect(), (edited) => edit(edited));
      edit = async () => {
        await list.load();
        return undefined;
      };
      await end(list.edit());
    } else await open();
    expect(kept()).toEqual(['', '', '', '']);
  },
);

test('a macro that can not be read stops no other one', async () => {
  await make(A, 'Jump');
  const used = { ...macro('Jump'), inUse: true };
  for (const change of [{ runKey: 24 }, { macroJson: '["{}"]' }, { runKey: 26 }])
    await end(list.server.addMacro({ ...used, ...change }));
  await open();
  expect([kept(), toasts(), list.profiles?.length]).toEqual([['', 'A', '', 'A'], ['Error'], 4]);
});

test('a shared macro is taken when the pad can run it, and waits to be switched on', async () => {
  await make(A, 'Jump');
  const share = async (change: object) => {
    const configJson = JSON.stringify({ ...macro('Jump'), inUse: true, ...change });
    const shared = { configName: 'Jump', configJson };
    const { data } = await end(list.server.createShareCode(ConfigType.macro, shared));
    vi.spyOn(ChangeTimeDialog, 'askText').mockResolvedValue(data);
    await end(list.import());
  };
  await share({ runKey: 99 });
  await share({ macroJson: '["{}"]' });
  expect([toasts(), list.profiles?.length]).toEqual([Array(2).fill('Configuration error'), 1]);
  await share({ isRepeat: true, runKey: 24, runKeyName: '<b>' });
  expect(list.profiles?.[1]).toMatchObject({ inUse: false, isRepeat: 2, runKeyName: 'M2' });
});

test('a pad that was away for a moment runs what is edited', async () => {
  await make(A, 'Jump');
  const { pad } = list;
  const comeBack = async () => {
    pad.drop();
    await pause(1000);
    if (pad.device) await pad.open(pad.device);
    await pause(1000);
  };
  const seen: unknown[] = [];
  edit = async ({ draft }) => {
    await comeBack();
    seen.push(kept()[0]);
    pad.drop();
    draft.setKeys(0, [B]);
    await comeBack();
    seen.push(kept()[0]);
  };
  await end(list.edit(macro('Jump')));
  expect([...seen, kept()[0]]).toEqual(['A', 'B', '']);
});
