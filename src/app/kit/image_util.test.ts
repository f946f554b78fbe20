import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const pictures = readdirSync('assets', { recursive: true, encoding: 'utf8' });

test('every picture that the code names is drawn', () => {
  const files = import.meta.glob<string>(['/src/**/*.{ts,tsx}', '!/src/**/*.test.*'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  // One name, or one of two.
  const named =
    /(?:(?<!_)(?:picture|image|icon)(?:=|: )|load(?:Png|Svg|Gif)\(|<SvgImage\s+name=)(?:[^'"\n]*\?\s*['"](\w+)['"]\s*:\s*)?['"](\w+)['"]/gi;
  const names = Object.values(files)
    .flatMap((text) => [...text.matchAll(named)])
    .flatMap(([, ...names]) => names.filter(Boolean));
  const drawn = pictures.map((path) => path.replace(/.*\/|\.svg$/g, ''));
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name) => !drawn.includes(name ?? ''))).toEqual([]);
});

test('only pictures of what is waited for or measured move for ever', () => {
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
