import { showErrorToast } from '../../app/kit/dialogs/toast';
import { Log } from '../../app/kit/log';
import { settings } from '../../app/settings';
import { S } from '../../app/text/partner_s';
import { addressOf } from '../../app/web/base_http';
import { asObject } from '../../app/web/record';
import { http } from '../../plugins/http/http';
import { deviceName } from '../pad/definitions';
import type { Pad } from '../pad/pad';
import { DeviceBuildDataUtil } from './device_build_data_util';
import {
  type ConfigEntry,
  ConfigType,
  type MacroEntry,
  readConfig,
  readConfigs,
  readFlag,
  readMacros,
  readShared,
  readText,
} from './profile_entries';

/** `data` is there when the server did as it was asked; else `showServerError(code)` says why not. */
export interface Answer<Data> {
  code: number;
  msg: string;
  data?: Data;
  /** The server said nothing for so long that the user has waited enough. */
  isLate?: boolean;
}

const PATIENCE = 15_000;
const unreachable = { code: -11, msg: '网络请求失败' };
const outOfOrder = { code: -13, msg: '服务器异常' };

const errors: Record<number, keyof typeof S> = {
  [-10]: 'server_error_timeout',
  [-11]: 'server_error_connect_failed',
  [-12]: 'server_error_connect_error',
  [-13]: 'server_error_server',
};

/** Tells the user why the server didn't do as it was asked, if it didn't. */
export function showServerError(code: number) {
  if (code !== 0) showErrorToast(S[errors[code] ?? 'error']);
}

/** Never fails: an answer that is of no use counts as none. */
async function ask<Data>(
  operation: string,
  body: object,
  read: (data: unknown) => Data,
): Promise<Answer<Data>> {
  const isForm = body instanceof URLSearchParams;
  const ending = new AbortController();
  const timer = setTimeout(() => ending.abort(), PATIENCE);
  try {
    const request = {
      url: addressOf(settings.partnerProfileAddress, `/dev/${operation}`),
      method: 'POST',
      headers: {
        'Content-Type': isForm
          ? 'application/x-www-form-urlencoded;charset=utf-8'
          : 'application/json; charset=utf-8',
      },
      body: isForm ? String(body) : JSON.stringify(body),
    };
    const answer = await http.send(request, ending.signal);
    if (answer.status !== 200) return outOfOrder;
    const { code, msg, data } = asObject(JSON.parse(answer.text()));
    if (typeof code !== 'number') throw new TypeError('The answer has no code');
    const outcome = { code, msg: String(msg ?? '') };
    return code === 0 ? { ...outcome, data: read(data) } : outcome;
  } catch (error) {
    Log.i('profileServer', `${operation}: ${error}`);
    return ending.signal.aborted ? { ...unreachable, isLate: true } : unreachable;
  } finally {
    clearTimeout(timer);
  }
}

const done = () => true;
/** Answers what has changed of a profile. */
const change = <Change extends { id: number }>(operation: string, changed: Change) =>
  ask(operation, changed, () => changed);
const only = (id: number) => new URLSearchParams({ id: String(id) });

/** Makes the phone known to the server. */
export function userLogin() {
  const { phoneModel, phoneVersion, phoneUuid, appVersion } = DeviceBuildDataUtil;
  const phone = { phoneModel, phoneVersion, phoneUuid, appVersion, phoneLocation: '' };
  return ask('userLogin', phone, done);
}

/** What the server wants to know of a pad. */
type ProfiledPad = Pick<Pad, 'curDevice' | 'devUuid' | 'firmwareVersion' | 'zkmVersion'>;
type NewConfig = Pick<ConfigEntry, 'configName' | 'configJson'>;

/** The profiles that the server keeps for this phone and a pad that has told its id. */
export function profilesOf(pad: ProfiledPad) {
  const owner = () => ({ phoneUuid: DeviceBuildDataUtil.phoneUuid, devUuid: pad.devUuid });
  return {
    devRegister: () =>
      ask('register', { devUuid: pad.devUuid, devModel: pad.curDevice }, (data) => data === true),

    queryConfigList: (configType: number) =>
      ask('queryConfigList', { ...owner(), pageNum: 1, configType }, readConfigs(configType)),

    /** Comes before the first list of lights. */
    queryDefaultConfig() {
      const { firmwareVersion } = pad;
      const light = { configType: ConfigType.light, ...owner(), firmwareVersion, language: 1 };
      return ask('queryDefaultConfig', light, done);
    },

    /** Answers the profile as it is stored, with its new id. */
    addConfig(configType: number, { configName, configJson }: NewConfig) {
      const { firmwareVersion } = pad;
      const profile = { configType, ...owner(), configName, configJson, firmwareVersion };
      return ask('addConfig', profile, readConfig);
    },

    changeConfig: ({ id, configJson }: Pick<ConfigEntry, 'id' | 'configJson'>) =>
      change('changeConfig', { id, configJson }),

    renameConfig: (id: number, configName: string) => change('renameConfig', { id, configName }),

    delConfig: (id: number) => ask('delConfig', only(id), readFlag),

    /** Says which light is on: without an id, none of the user's own. */
    setConfig: (id = -1) =>
      ask('setConfig', { id, ...(id < 0 && { ...owner(), configType: ConfigType.light }) }, done),

    /** Answers the code. */
    createShareCode(configType: number, { configName, configJson }: NewConfig) {
      const { firmwareVersion, zkmVersion } = pad;
      const profile = {
        ...owner(),
        configName,
        configType: String(configType),
        firmwareVersion,
        deviceModel: deviceName(pad.curDevice),
        zkmVersion,
        configJson,
      };
      return ask('shareConfig', profile, readText);
    },

    importShareCode: (shareCode: string) =>
      ask('importShareConfig', { ...owner(), shareCode }, readShared),

    queryMacroList: () => ask('queryMacroList', { ...owner(), pageNum: 1 }, readMacros),

    addMacro(macro: Omit<MacroEntry, 'id'>) {
      const { inUse, runKey, runKeyName, isRepeat, repeatTime, macroName, macroJson } = macro;
      const start = { inUse: Number(inUse), runKey, runKeyName, isRepeat, repeatTime };
      return ask('addMacro', { ...owner(), ...start, macroName, macroJson }, done);
    },

    /** Whether it is in use stays as it is. */
    changeMacro(macro: Omit<MacroEntry, 'inUse'>) {
      const { id, runKey, runKeyName, isRepeat, repeatTime, macroName: name, macroJson } = macro;
      const changed = { id, runKey, runKeyName, isRepeat, repeatTime, name, macroJson };
      return ask('changeMacro', changed, () => macro);
    },

    changeMacroName: (id: number, macroName: string) => change('changeMacro', { id, macroName }),

    changeMacroRunkey: (id: number, runKey: number, runKeyName: string) =>
      change('changeMacro', { id, runKey, runKeyName }),

    changeMacroInUse: (id: number, inUse: boolean) =>
      ask('changeMacro', { id, inUse: Number(inUse) }, () => ({ id, inUse })),

    delMacro: (id: number) => ask('delMacro', only(id), readFlag),
  };
}
