/*
 * Keeps key profiles, lights and macros for each pair of phone and pad in one stored record. A
 * request names an operation in its path; the table tells which fields it needs and what it does.
 * The body is read and checked against those fields, the operation changes the store in place, and
 * the store is handed back to be kept before the reply. Failures are told by codes within the
 * JSON, except for an unknown operation or a method other than POST, which get a 404.
 */
import { KeptRecord, type TextStore } from '../phone/storage';
import type { Library } from './library';
import type { Switches } from './switches';

type Row = Record<string, unknown>;

const emptyStore = {
  lastId: 0,
  configs: [] as Row[],
  macros: [] as Row[],
  /** By their codes. */
  shared: {} as Record<string, Row>,
};
type Store = typeof emptyStore;

const SUCCESS = 0;
const NOT_FOUND = -1;
const TIMEOUT = -10;
const ABNORMAL = -12;

/**
 * The first is the configType of light settings; the second is sent in place of an id to switch
 * all lights off.
 */
const LIGHT = 2;
const NO_LIGHT = -1;

/**
 * Rows belong to a phone and a pad together. The owner may be a request or a stored row, as both
 * carry the two ids.
 */
const isOf = (owner: Row) => (row: Row) =>
  row.phoneUuid === owner.phoneUuid && row.devUuid === owner.devUuid;
const find = (rows: Row[], id: unknown) => rows.find((row) => row.id === id);

/**
 * One counter numbers configs, macros and shared codes alike, and deletions do not turn it back.
 */
function add(rows: Row[], row: Row, store: Store) {
  store.lastId++;
  rows.push({ id: store.lastId, ...row });
  return rows.at(-1);
}

/**
 * The id only finds the row; all other fields sent overwrite or extend it. Without a row the
 * result is undefined, which becomes NOT_FOUND.
 */
function change(rows: Row[], { id, ...changes }: Row) {
  const row = find(rows, id);
  return row && Object.assign(row, changes);
}

/**
 * A missing row gives false rather than undefined, so the reply is SUCCESS with false as its data.
 */
function remove(rows: Row[], id: unknown) {
  const row = find(rows, id);
  if (row) rows.splice(rows.indexOf(row), 1);
  return Boolean(row);
}

/** What an operation must be sent (numbers are marked), and what it does. Nothing found is undefined. */
const operations: Record<string, [needs: string, run: (given: Row, store: Store) => unknown]> = {
  userLogin: ['phoneModel phoneVersion phoneUuid appVersion phoneLocation', () => null],
  register: ['devUuid devModel', () => true],

  addConfig: [
    'configType# phoneUuid devUuid configName configJson firmwareVersion',
    (given, store) => add(store.configs, { activation: 0, ...given }, store),
  ],
  changeConfig: ['id# configJson', (given, { configs }) => change(configs, given)],
  renameConfig: ['id# configName', (given, { configs }) => change(configs, given)],
  delConfig: ['id#', ({ id }, { configs }) => remove(configs, id)],
  setConfig: [
    'id#',
    (given, { configs }) => {
      // With NO_LIGHT the request itself must name phone and pad; otherwise the config found tells
      // whose lights are meant. Exactly the one with the given id becomes active: with lights 3
      // and 5, the id 5 sets them to 0 and 1, and -1 sets both to 0.
      const owner = given.id === NO_LIGHT ? given : find(configs, given.id);
      const lights = owner && configs.filter(isOf(owner)).filter((row) => row.configType === LIGHT);
      return lights?.map((row) => Object.assign(row, { activation: Number(row.id === given.id) }));
    },
  ],
  queryConfigList: [
    'phoneUuid devUuid pageNum# configType#',
    (given, { configs }) => {
      const configList = configs
        .filter(isOf(given))
        .filter(({ configType }) => configType === given.configType);
      return { totalRows: configList.length, configList };
    },
  ],
  queryDefaultConfig: ['configType# phoneUuid devUuid firmwareVersion language#', () => null],

  shareConfig: [
    'phoneUuid devUuid configName configType firmwareVersion deviceModel zkmVersion# configJson',
    ({ phoneUuid, devUuid, zkmVersion, ...profile }, store) => {
      // The code is made from the raised counter: after 7 comes 8 and the code "480008". The ids
      // of phone and pad are left out of what is shared.
      store.lastId++;
      const code = `${480_000 + store.lastId}`;
      store.shared[code] = { ...profile, zkmVersion: `${zkmVersion}` };
      return code;
    },
  ],
  importShareConfig: [
    'phoneUuid devUuid shareCode',
    ({ shareCode }, { shared }) => shared[`${shareCode}`],
  ],

  addMacro: [
    'phoneUuid devUuid inUse# runKey# runKeyName isRepeat# repeatTime# macroName macroJson',
    (given, store) => add(store.macros, given, store),
  ],
  changeMacro: [
    'id#',
    ({ name, ...given }, { macros }) =>
      change(macros, name === undefined ? given : { ...given, macroName: name }),
  ],
  delMacro: ['id#', ({ id }, { macros }) => remove(macros, id)],
  queryMacroList: [
    'phoneUuid devUuid pageNum#',
    (given, { macros }) => ({ macroList: macros.filter(isOf(given)) }),
  ],
};

/** Deletions come as forms, all else as JSON. */
async function read(request: Request, operation: string): Promise<Row> {
  // Only the first space is removed, so "application/json; charset=utf-8" passes too. Another type
  // gives an empty row, which then fails the check of needs and ends as ABNORMAL.
  const type = request.headers.get('Content-Type')?.replace(' ', '');
  const body = await request.text();
  if (!operation.startsWith('del'))
    return type === 'application/json;charset=utf-8' ? JSON.parse(body) : {};
  const isForm = type === 'application/x-www-form-urlencoded;charset=utf-8';
  return isForm && /^id=\d+$/.test(body) ? { id: Number(body.slice(3)) } : {};
}

/**
 * "id#" wants a number, "configJson" a string, and a missing field fails either way. Fields beyond
 * the needs are let through.
 */
const fits = (given: Row) => (need: string) =>
  typeof given[need.replace('#', '')] === (need.endsWith('#') ? 'number' : 'string');

const reply = (code: number, data?: unknown) => Response.json({ code, msg: '', data });

/** Keeps what the partner pads' users have made, for each phone and pad. */
export async function profiles(
  request: Request,
  switches: Switches,
  _library: Library,
  texts: TextStore,
) {
  const name = new URL(request.url).pathname.replace('/dev/', '');
  const operation = operations[name];
  if (!operation || request.method !== 'POST') return new Response(null, { status: 404 });
  if (switches.profiles === 'refuses') return reply(TIMEOUT);
  const [needs, run] = operation;
  const given = await read(request, name);
  // A pad that has not told its id has no profiles.
  if (!needs.split(' ').every(fits(given)) || given.devUuid === '') return reply(ABNORMAL);
  // The clone keeps the empty store empty, since operations push into its lists and raise its
  // counter in place.
  const kept = new KeptRecord(texts, 'services/profiles', structuredClone(emptyStore));
  const store = kept.value;
  const data = run(given, store);
  kept.change(store);
  // Null counts as success, as userLogin shows; undefined alone means that nothing was found.
  return data === undefined ? reply(NOT_FOUND) : reply(SUCCESS, data);
}
