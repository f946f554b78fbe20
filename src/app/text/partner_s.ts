import { addTexts } from '../kit/locale';
import more from './more/en.json';
import { english, type Messages, textsOf } from './s';

await addTexts(
  import.meta.glob<Messages>(['./more/*.json', '!./more/en.json'], { import: 'default' }),
);

/** The texts for the partner module, whose own ones come with its first page. */
export const S = textsOf({ ...english, ...more });
