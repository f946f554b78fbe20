import { type Fields, readFields } from './record';

const fields = {
  FileUrl: 'string',
  Description: 'string',
  /** In bytes. */
  FileSize: 'number',
  KeyWords: 'string',
  Context: 'string',
  /** The version on offer. */
  DstVersion: 'string',
} as const;

/** What an update check answers. */
export type CheckFirmwareUpdateData = Fields<typeof fields>;

/** Reads the answer; a service that has nothing to offer answers without data. */
export const readUpdateData = (data: unknown): CheckFirmwareUpdateData | undefined =>
  data == null ? undefined : readFields(data, fields);
