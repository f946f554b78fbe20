import { MethodChannel } from '../channel';

export type FileMethods = {
  documentsDirectory(): string;
  temporaryDirectory(): string;
  /** Fails when there is no such file. */
  read(path: string): Uint8Array;
  /** Replaces the whole file, so that a reader never sees half of it; makes missing folders. */
  write(file: { path: string; bytes: Uint8Array }): void;
  append(file: { path: string; bytes: Uint8Array }): void;
  /** Removes a file, or a folder with all that is in it; nothing happens when it is absent. */
  delete(path: string): void;
  exists(path: string): boolean;
  length(path: string): number;
};

const channel = new MethodChannel<FileMethods>('phone/files');

/** The app's own files on the phone. */
export const files = {
  documentsDirectory: () => channel.invoke('documentsDirectory'),
  temporaryDirectory: () => channel.invoke('temporaryDirectory'),
  read: (path: string) => channel.invoke('read', path),
  readText: async (path: string) => new TextDecoder().decode(await channel.invoke('read', path)),
  write: (path: string, bytes: Uint8Array) => channel.invoke('write', { path, bytes }),
  writeText: (path: string, text: string) =>
    channel.invoke('write', { path, bytes: new TextEncoder().encode(text) }),
  append: (path: string, bytes: Uint8Array) => channel.invoke('append', { path, bytes }),
  delete: (path: string) => channel.invoke('delete', path),
  exists: (path: string) => channel.invoke('exists', path),
  length: (path: string) => channel.invoke('length', path),
};
