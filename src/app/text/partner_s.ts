import en from './en.json';
import more from './en_more.json';
import { textsOf } from './s';

/** The texts for the partner module, whose own ones come with its first page. */
export const S = textsOf({ ...en, ...more });
