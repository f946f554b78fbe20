import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

test('only pictures of what is waited for or measured move for ever', () => {
  const pictures = readdirSync('assets', { recursive: true, encoding: 'utf8' });
  const moves = (name: string) =>
    name.endsWith('.svg') && /infinite|indefinite/.test(readFileSync(`assets/${name}`, 'utf8'));
  expect(pictures.filter(moves).sort()).toEqual([
    'images/animation_refresh_circle.svg',
    'images/gamepad_calibrate_v3.svg',
    'images/gif_banji.svg',
    'images/gif_san_dian.svg',
    'images/gif_yaogan.svg',
    'svg/img_tws_nr_fit_measuring.svg',
  ]);
});
