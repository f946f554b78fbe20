/*
 * Makes small PDF manuals on request from chapters of plain text. The host name chooses both the
 * product and the language, and the path only has to end in .pdf. The chosen chapters go to pdf,
 * which writes objects, cross-reference table and trailer by hand as one string of ASCII
 * characters.
 */
import type { Switches } from './switches';

/**
 * In each chapter the first string is the title and the rest are its lines.
 */
const earbuds = {
  en: [
    [
      'Operation instructions',
      'A sample for the simulated phone.',
      'A real manual lies here once the app is published.',
    ],
    [
      'Wearing',
      'Put the earbuds in and turn them until they sit firmly.',
      'The left one carries an L, the right one an R.',
    ],
    [
      'Charging',
      'Lay both earbuds into their case and close it.',
      'The light of the case goes out when all are full.',
    ],
  ],
  zh: [
    ['操作说明', '这是模拟手机的示例。', '应用正式发布后，此处显示真正的说明书。'],
    ['佩戴', '将耳机放入耳中并轻轻旋转，直至佩戴稳固。', '左耳机标有 L，右耳机标有 R。'],
    ['充电', '将两只耳机放入充电盒并合上盒盖。', '全部充满后，充电盒的指示灯熄灭。'],
  ],
};

const pads = {
  en: [
    ['Varnel Kite GP71', 'A sample for the simulated phone.'],
    [
      'Connecting',
      'Hold the home key until its light blinks.',
      'By cable, the pad reports up to a thousand times a second.',
    ],
    ['Keys at the back', 'M1 to M4 play your macros, or act as any other key.'],
  ],
  zh: [
    ['Moss Wraith手柄', '这是模拟手机的示例。'],
    ['连接', '长按主页键三秒，直至指示灯闪烁。', '有线连接时，手柄每秒最多上报一千次。'],
    ['背部按键', 'M1 至 M4 可执行宏，也可映射为其他按键。'],
  ],
};

/** The printed manuals. Chinese ones lie where the name of the store has no addition. */
export async function manuals(request: Request, { documents }: Switches) {
  if (documents === 'refuses') return new Response(null, { status: 403 });
  const { hostname, pathname } = new URL(request.url);
  if (!pathname.endsWith('.pdf')) return new Response(null, { status: 404 });
  const { en, zh } = hostname.startsWith('pad-') ? pads : earbuds;
  return new Response(pdf(hostname.includes('manuals-') ? en : zh));
}

/** A PDF file with a page for each chapter: a title on a coloured bar, and lines under it. */
function pdf(pages: string[][]) {
  // An object's number is its place here plus one. These four take 1 to 4, so page n, counted from
  // 0, is object 5 + 2n and its content follows as 6 + 2n. Another object among them would shift
  // the page references and the numbers 3 and 4 used for the font.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages.length}/Kids[${pages.map((_, index) => `${5 + 2 * index} 0 R`).join(' ')}]>>`,
    // A font of the reader's own, which needs the character set of the same name.
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[4 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 4>>/FontDescriptor<</Type/FontDescriptor/FontName/STSong-Light/Flags 4/Ascent 880/Descent -120/CapHeight 700/ItalicAngle 0/StemV 90/FontBBox[-25 -254 1000 880]>>/DW 1000/W[1 95 500]>>',
  ];
  for (const [title = '', ...lines] of pages) {
    const content = [
      '0 0.867 0.667 rg 0 205 420 95 re f 0 g BT /F 26 Tf 32 241 Td',
      `${hexadecimal(title)} Tj /F 13 Tf 0 -80 Td 26 TL`,
      ...lines.map((line) => `${hexadecimal(line)} Tj T*`),
      'ET',
    ].join('\n');
    // The length is read before the push: with 4 objects present, the page becomes 5 and its
    // content 6, which is 4 + 2.
    objects.push(
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 300]/Contents ${objects.length + 2} 0 R/Resources<</Font<</F 3 0 R>>>>>>`,
      `<</Length ${content.length}>>stream\n${content}\nendstream`,
    );
  }
  let file = '%PDF-1.7\n';
  // Offsets in a PDF count bytes. String lengths serve here because every character written is
  // ASCII; the header has 9, so the first object lies at 0000000009.
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${place}`.padStart(10, '0');
  });
  // Each entry must be exactly 20 bytes long, which is why there is a space before the line break.
  const entries = places.map((place) => `${place} 00000 n \n`).join('');
  return `${file}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${entries}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
}

/**
 * Writes each UTF-16 unit as four hex digits, as the font's UCS2 encoding expects: "M1" becomes
 * <004d0031>. This also keeps Chinese text within ASCII.
 */
const hexadecimal = (text: string) =>
  `<${Array.from({ length: text.length }, (_, at) => text.charCodeAt(at).toString(16).padStart(4, '0')).join('')}>`;
