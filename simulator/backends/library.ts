/*
 * Gathers the updates, files and voices that the other services hand out, from the app's own
 * publications and from those of the accessories. The static method loads the accessories' modules
 * first, so the lookups afterwards need no waiting. Files exist as functions until somebody asks
 * for them.
 */
import type { Accessory } from '../accessories/accessory';
import { signedPackage } from './make_files';
import type { Publications, Update } from './publications';
import { questions } from './questions';
import { appUpdates, assistant } from './switches';

/** Where all files lie that the services speak of. */
export const FILES = 'https://files.kitehangar.example';

const own: Publications = {
  files: {
    ...Object.fromEntries(
      appUpdates.map(({ file, version }, index) => [
        `/updates/${file}`,
        () => signedPackage(`kite-hangar ${version}`, index + 1),
      ]),
    ),
    [`/updates/${assistant.file}`]: () => signedPackage('wireless-assistant', 3),
    '/documents/questions.json': () => new TextEncoder().encode(JSON.stringify(questions)),
  },
};

/**
 * Keyed by the making function and shared by all libraries, so a file is made once and later
 * requests get the same array.
 */
const made = new Map<() => Uint8Array, Uint8Array>();

/** Everything that the services hand out: for the app, and for the accessories that have come. */
export class Library {
  private constructor(
    readonly updates: Update[],
    private readonly publications: Publications[],
  ) {}

  static async of(accessories: Accessory[]) {
    // The set lets accessories with the same loader load it once. If one loader fails, no library
    // is made.
    const loaders = new Set(accessories.flatMap(({ publications }) => publications ?? []));
    const modules = await Promise.all(Array.from(loaders, (load) => load()));
    return new Library(
      [...appUpdates, assistant, ...accessories.flatMap(({ updates }) => updates ?? [])],
      [own, ...modules.map((module) => module.default)],
    );
  }

  get voices() {
    return this.publications.flatMap(({ voices }) => voices ?? []);
  }

  fileAt(path: string) {
    // The first publication with the path wins, and the app's own stands first.
    const make = this.publications.map(({ files }) => files[path]).find(Boolean);
    const file = make && (made.get(make) ?? make());
    if (file) made.set(make, file);
    return file;
  }
}
