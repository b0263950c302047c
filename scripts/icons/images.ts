import { mkdir, readdir, readFile } from 'node:fs/promises';

import sharp from 'sharp';

const DRAWINGS = 'scripts/icons/';
const IMAGES = 'src/images/';

/** Widths in points. Row and card images are never shown large. */
const ILLUSTRATION_WIDTH = 160;
const ROW_WIDTH = 96;
const illustrationWidths: Record<string, number> = {
  certificate: 36,
  'empty-search': 225,
  'face-to-face-session': ROW_WIDTH,
  'legal-documents': ROW_WIDTH,
  'module-instructor': ROW_WIDTH,
  'module-online': ROW_WIDTH,
  'module-physical': ROW_WIDTH,
  'module-remote': ROW_WIDTH,
  objectives: ROW_WIDTH,
  'step-presential': ROW_WIDTH,
  swipe: 200,
  'virtual-session': ROW_WIDTH,
};

/** In-app images come in three pixel densities; launcher and splash images in one size. */
const brandImages = [
  { name: 'logo', width: 400, densities: [1, 2, 3] },
  { name: 'training-banner-mobile', width: 432, densities: [1, 2, 3] },
  { name: 'training-banner-tablet', width: 1024, densities: [1, 2] },
  { name: 'icon', folder: 'app/', width: 1024 },
  { name: 'adaptive-icon', folder: 'app/', width: 1024 },
  { name: 'adaptive-icon-monochrome', folder: 'app/', width: 1024 },
  { name: 'splash-logo', folder: 'app/', width: 1024 },
  { name: 'notification-icon', folder: 'app/', width: 96 },
  { name: 'favicon', folder: 'app/', width: 48 },
];

/** Palette compression would band these gradients. */
const isShaded = (drawing: string) => /banner|icon$/.test(drawing);

async function paint(drawing: string, target: string, width: number, densities = [1]) {
  const svg = await readFile(`${DRAWINGS}${drawing}.svg`);
  const { width: drawnWidth = width } = await sharp(svg).metadata();
  for (const density of densities) {
    const pixels = width * density;
    const suffix = density === 1 ? '' : `@${density}x`;
    await sharp(svg, { density: (72 * pixels) / drawnWidth })
      .resize({ width: pixels })
      .png({ palette: !isShaded(drawing), effort: 10, compressionLevel: 9 })
      .toFile(`${IMAGES}${target}${suffix}.png`);
  }
}

export async function buildImages() {
  await mkdir(`${IMAGES}illu`, { recursive: true });
  await mkdir(`${IMAGES}app`, { recursive: true });
  for (const file of await readdir(`${DRAWINGS}illustrations`)) {
    const name = file.replace('.svg', '');
    await paint(
      `illustrations/${name}`,
      `illu/${name}`,
      illustrationWidths[name] ?? ILLUSTRATION_WIDTH,
      [1, 2, 3],
    );
  }
  for (const { name, folder = '', width, densities } of brandImages) {
    await paint(`brand/${name}`, `${folder}${name}`, width, densities);
  }
}
