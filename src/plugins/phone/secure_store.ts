import { MethodChannel } from '../channel';

export type SecureStoreMethods = {
  read(key: string): string | null;
  write(entry: { key: string; value: string }): void;
};

const channel = new MethodChannel<SecureStoreMethods>('phone/secure_store');

/** Where secrets rest: encrypted by the phone, out of reach of other apps and of backups. */
export const secureStore = {
  read: (key: string) => channel.invoke('read', key),
  write: (key: string, value: string) => channel.invoke('write', { key, value }),
};
