import { readFile, readdir, writeFile } from 'node:fs/promises';

import svg2ttf from 'svg2ttf';

import { iconFontGlyphMap } from '../../src/fonts/icons/iconFontGlyphMap';
import { loadPathKit, outlineDrawing } from './outlines';

const DRAWINGS = 'scripts/icons/glyphs/';
export const FONT_FILE = 'src/fonts/icons/orvanta.ttf';
export const GLYPH_MAP_FILE = 'src/fonts/icons/iconFontGlyphMap.ts';

const EM_SIZE = 1024;
const DESCENT = 64;
const ASCENT = EM_SIZE - DESCENT;

/** Code points never change, so a cached older font never shows the wrong icon. */
function assignCodes(names: string[]): [name: string, code: number][] {
  const known = new Map<string, number>(
    iconFontGlyphMap.icons.map(({ properties }) => [properties.name, properties.code]),
  );
  let last = Math.max(...known.values());
  return names.map(name => [name, known.get(name) ?? ++last]);
}

function writeGlyphMap(codes: [name: string, code: number][]): string {
  return `// Written by "npm run icons", together with orvanta.ttf.
export const iconFontGlyphMap = {
  IcoMoonType: 'selection',
  height: ${EM_SIZE},
  metadata: { name: 'orvanta' },
  icons: [
${codes.map(([name, code]) => `    { properties: { name: '${name}', code: ${code} } },`).join('\n')}
  ],
} as const;
`;
}

function writeSvgFont(glyphs: string[]): string {
  return `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="orvanta" horiz-adv-x="${EM_SIZE}">
<font-face font-family="orvanta" units-per-em="${EM_SIZE}" ascent="${ASCENT}" descent="${-DESCENT}"/>
<missing-glyph horiz-adv-x="${EM_SIZE}"/>
${glyphs.join('\n')}
</font></defs></svg>`;
}

/** svg2ttf sets a line gap, which browsers add to the height of every icon. */
function removeLineGap(font: Uint8Array): Buffer {
  const file = Buffer.from(font);
  const findTable = (tag: string) => file.indexOf(tag, 0, 'latin1');
  const os2Entry = findTable('OS/2');
  const os2 = file.readUInt32BE(os2Entry + 8);
  const head = file.readUInt32BE(findTable('head') + 8);
  const gap = file.readInt16BE(os2 + 72);
  file.writeInt16BE(0, os2 + 72);
  const addTo = (offset: number, change: number) =>
    file.writeUInt32BE((file.readUInt32BE(offset) + change + 2 ** 32) % 2 ** 32, offset);
  addTo(os2Entry + 4, -gap * 2 ** 16);
  addTo(head + 8, 2 * gap * 2 ** 16);
  return file;
}

export async function composeFont(): Promise<{ font: Buffer; glyphMap: string }> {
  const pathKit = await loadPathKit();
  const names = (await readdir(DRAWINGS)).map(file => file.replace('.svg', '')).sort();
  const codes = assignCodes(names);
  const glyphs = await Promise.all(
    codes.map(async ([name, code]) => {
      const drawing = await readFile(`${DRAWINGS}${name}.svg`, 'utf8');
      const outline = outlineDrawing(pathKit, drawing, EM_SIZE, ASCENT);
      return `<glyph glyph-name="${name}" unicode="&#${code};" d="${outline}"/>`;
    }),
  );
  const { buffer } = svg2ttf(writeSvgFont(glyphs), {
    ts: 0,
    version: '1.0',
    description: 'Pictograms of the Orvanta application',
    url: '',
    copyright: 'Orvanta',
  });
  return { font: removeLineGap(buffer), glyphMap: writeGlyphMap(codes) };
}

export async function buildFont() {
  const { font, glyphMap } = await composeFont();
  await writeFile(FONT_FILE, font);
  await writeFile(GLYPH_MAP_FILE, glyphMap);
}
