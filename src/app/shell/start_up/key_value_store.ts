import { files } from '../../../plugins/phone/files';
import { Log } from '../../kit/log';

/** Texts under keys in one JSON file of the documents folder. */
export class KeyValueStore {
  private values: Record<string, unknown> = {};
  private writing = Promise.resolve();

  constructor(private readonly path: string) {}

  /** Reads the file. A missing or damaged one counts as empty and is written anew. */
  async open() {
    try {
      const values = JSON.parse(await files.readText(this.path));
      if (values && typeof values === 'object' && !Array.isArray(values)) this.values = values;
    } catch (error) {
      Log.i('KeyValueStore', error);
      void this.write();
    }
  }

  get(key: string) {
    const value = this.values[key];
    return typeof value === 'string' ? value : undefined;
  }

  /** The value counts at once; the file follows, one write after another. */
  set(key: string, value: string) {
    this.values[key] = value;
    return this.write();
  }

  private write() {
    const text = JSON.stringify(this.values);
    this.writing = this.writing
      .then(() => files.writeText(this.path, text))
      .catch((error) => Log.i('KeyValueStore', error));
    return this.writing;
  }
}
