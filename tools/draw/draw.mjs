import { mkdirSync, writeFileSync } from 'node:fs';
import { ek38, pair } from './earbuds.mjs';
import { picture } from './svg.mjs';

const images = {
  tws_earphone_white: picture(200, 200, () => pair(ek38('white'))),
  tws_earphone_black: picture(200, 200, () => pair(ek38('black'))),
  tws_earphone_korvane: picture(200, 200, () => pair(ek38('mint', '#FFD166'))),
};
const root = new URL('../../assets/', import.meta.url);
for (const [folder, files] of Object.entries({ images })) {
  for (const [name, svg] of Object.entries(files)) {
    const file = new URL(`${folder}/${name}.svg`, root);
    mkdirSync(new URL('.', file), { recursive: true });
    writeFileSync(file, svg);
  }
}
