import { readFileSync } from 'node:fs';

import { composeFont, FONT_FILE, GLYPH_MAP_FILE } from './font';
import { loadPathKit, outlineDrawing } from './outlines';

test('the bundled font and glyph map match the SVG sources', async () => {
  const { font, glyphMap } = await composeFont();

  expect(readFileSync(GLYPH_MAP_FILE, 'utf8')).toBe(glyphMap);
  expect(Buffer.compare(readFileSync(FONT_FILE), font)).toBe(0);
});

test('outlines strokes, reverses holes and subtracts white shapes', async () => {
  const pathKit = await loadPathKit();
  const frame = '<rect x="4" y="4" width="16" height="16" fill="none" stroke="#000" stroke-width="2"/>';
  const eraser = '<rect x="0" y="0" width="24" height="12" fill="#fff" stroke="none"/>';
  const outline = (shapes: string) => outlineDrawing(pathKit, `<svg>${shapes}</svg>`, 24, 24);

  const directions = outline(frame).split('Z').slice(0, -1).map(runsClockwise);
  expect(directions.sort()).toEqual([false, true]);

  const half = outline(frame + eraser);
  const heights = [...half.matchAll(/[\d.]+ ([\d.]+)/g)].map(([, y]) => Number(y));
  expect(Math.max(...heights)).toBe(12);
  expect(Math.min(...heights)).toBe(3);
});

function runsClockwise(contour: string): boolean {
  const points = [...contour.matchAll(/([\d.]+) ([\d.]+)/g)].map(
    ([, x, y]) => [Number(x), Number(y)] as const,
  );
  const area = points.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length] ?? [x, y];
    return sum + x * nextY - nextX * y;
  }, 0);
  return area < 0;
}
