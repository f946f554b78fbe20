/** Draws the pictures of the app into assets/: node tools/draw/draw.mjs */
import { mkdirSync, writeFileSync } from 'node:fs';
import * as badges from './badges.mjs';
import * as buttons from './buttons.mjs';
import * as calibration from './calibration.mjs';
import * as games from './games.mjs';
import * as guides from './guides.mjs';
import * as icons from './icons.mjs';
import * as lessons from './lessons.mjs';
import * as lightTips from './light_tips.mjs';
import * as notices from './notices.mjs';
import * as padKeys from './pad_keys.mjs';
import * as padSettings from './pad_settings.mjs';
import * as products from './products.mjs';
import * as scenes from './scenes.mjs';

/**
 * If two modules use the same name within a folder, the later spread wins without a warning.
 */
const folders = {
  images: {
    ...badges.images,
    ...calibration.images,
    ...games.images,
    ...guides.images,
    ...icons.images,
    ...lessons.images,
    ...lightTips.images,
    ...notices.images,
    ...padSettings.images,
    ...products.images,
    ...scenes.images,
  },
  svg: { ...buttons.svg, ...icons.svg, ...lessons.svg, ...padKeys.svg, ...scenes.svg },
};
/**
 * The path starts from this module, not from the working directory. Its closing slash matters:
 * without it, names would resolve beside assets instead of inside.
 */
const root = new URL('../../assets/', import.meta.url);
for (const [folder, pictures] of Object.entries(folders)) {
  for (const [name, svg] of Object.entries(pictures)) {
    const file = new URL(`${folder}/${name}.svg`, root);
    // The dot resolves to the folder that holds the file, and `recursive` also accepts a folder
    // that is already there.
    mkdirSync(new URL('.', file), { recursive: true });
    writeFileSync(file, svg);
  }
}
// This goes into the root itself, which the loop has created by now.
writeFileSync(new URL('favicon.svg', root), scenes.favicon);
