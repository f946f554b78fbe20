import { files } from '../../plugins/phone/files';
import { Log } from '../kit/log';

/** Texts under keys in one JSON file of the documents folder. */
export class KeyValueStore {
  private values: Record<string, unknown> = {};
  private writing = Promise.resolve();

  constructor(private readonly path: string) {}

  /** Reads the file. A missing or damaged one counts as empty, since every start writes it anew. */
  async open() {
    const text = await files.readText(this.path).catch(() => '');
    try {
      const values = JSON.parse(text || '{}');
      if (values && typeof values === 'object' && !Array.isArray(values)) this.values = values;
    } catch (error) {
      Log.i('KeyValueStore', error);
    }
  }

  get(key: string) {
    const value = this.values[key];
    return typeof value === 'string' ? value : undefined;
  }

  /** The value counts at once; the file follows, one write after another. */
  set(key: string, value: string) {
    this.values[key] = value;
    const text = JSON.stringify(this.values);
    this.writing = this.writing
      .then(() => files.writeText(this.path, text))
      .catch((error) => Log.i('KeyValueStore', error));
    return this.writing;
  }
}
