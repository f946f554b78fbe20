import {
  asList,
  asObject,
  type Fields,
  readFields,
  readRows,
  readWhole,
} from '../../app/web/record';

const configFields = {
  id: 'number',
  configType: 'number',
  configName: 'string',
  configJson: 'string',
} as const;
const macroFields = {
  id: 'number',
  inUse: 'boolean',
  runKey: 'number',
  runKeyName: 'string',
  isRepeat: 'number',
  repeatTime: 'number',
  macroName: 'string',
  macroJson: 'string',
} as const;
const sharedFields = {
  configType: 'number',
  configName: 'string',
  configJson: 'string',
  zkmVersion: 'number',
  deviceModel: 'string',
} as const;

/** What a profile is for. */
export const ConfigType = { gamepad: 1, light: 2, macro: 3 } as const;

/** A profile of the gamepad's settings or of its light. */
export interface ConfigEntry extends Required<Fields<typeof configFields>> {
  /** 1 for the light that is on, else 0. */
  activation: number;
}
export type MacroEntry = Required<Fields<typeof macroFields>>;
export type SharedProfile = Required<Fields<typeof sharedFields>>;

export function readConfig(data: unknown): ConfigEntry {
  const { activation = 0 } = readFields(data, { activation: 'number' });
  return { ...readWhole(data, configFields), activation };
}

export const readConfigs = (configType: number) => (data: unknown) => {
  const { totalRows } = readWhole(data, { totalRows: 'number' });
  const listed = asList(asObject(data).configList ?? []).slice(0, totalRows);
  return readRows(listed, readConfig).filter((entry) => entry.configType === configType);
};

/** Reads a macro as the server lists it, and as its users share it. */
export function readMacro(data: unknown): MacroEntry {
  const { inUse, isRepeat, ...others } = asObject(data);
  const mode = typeof isRepeat === 'boolean' ? Number(isRepeat) * 2 : isRepeat;
  return readWhole({ ...others, inUse: Boolean(inUse), isRepeat: mode }, macroFields);
}

export const readMacros = (data: unknown) =>
  readRows(asList(asObject(data).macroList ?? []), readMacro);

/** Reads what a share code stands for. Its numbers come as texts. */
export function readShared(data: unknown): SharedProfile {
  const { configType, zkmVersion, ...others } = asObject(data);
  const numbers = { configType: Number(configType), zkmVersion: Number(zkmVersion) };
  return readWhole({ ...others, ...numbers }, sharedFields);
}

export const readFlag = (data: unknown) => readWhole({ data }, { data: 'boolean' }).data;
export const readText = (data: unknown) => readWhole({ data }, { data: 'string' }).data;
