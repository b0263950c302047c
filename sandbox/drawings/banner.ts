/*
 * Composes a 1400 by 700 SVG landscape as one string, built when the module loads. Small helpers
 * return markup for hills and groups of trees, and the tree shape is borrowed from the course
 * covers, so a change to it there alters this picture too. Later elements paint over earlier ones:
 * the sequence runs from sky to far hills to near ground, with the text last.
 */
import { pine } from './covers';

/**
 * Closes an open skyline into a filled shape: down to 700 at the right, back along the bottom and
 * up to the start. The path must therefore begin at x 0 and end at x 1400, or the side edges would
 * slant or leave a gap.
 */
const range = (colour: string, path: string) => `<path d="${path} V700 H0 Z" fill="${colour}"/>`;

/**
 * Each y is the foot of a tree, not its top: size 1.1 at y 580 reaches up 121 units to y 459.
 * Trees later in the list paint over earlier ones.
 */
const forest = (colour: string, trees: [x: number, y: number, size: number][]) =>
  trees.map(([x, y, size]) => pine(x, y, size, colour)).join('');

/** Tindral's dashboard image. The text stays in the middle, which every crop keeps. */
export const bannerSvg = `<svg xmlns="http://www.w3.org/2000/svg" width="1400" height="700">
  <linearGradient id="dawn" x2="0" y2="1"><stop stop-color="#0f3d3a"/><stop offset=".42" stop-color="#2f7468"/><stop offset=".72" stop-color="#f3c98b"/></linearGradient>
  <rect width="1400" height="700" fill="url(#dawn)"/>
  <g fill="#fff" opacity=".7"><circle cx="150" cy="90" r="3"/><circle cx="290" cy="170" r="2"/><circle cx="420" cy="60" r="2.5"/><circle cx="760" cy="70" r="2"/><circle cx="1010" cy="110" r="3"/><circle cx="1160" cy="190" r="2"/><circle cx="1290" cy="70" r="2.5"/></g>
  <circle cx="850" cy="450" r="130" fill="#ffe2a8" opacity=".25"/><circle cx="850" cy="450" r="74" fill="#ffe2a8"/>
  ${range('#7fae9c', 'M0 470 L130 380 L230 440 L390 320 L540 450 L640 400 L790 490 L900 470 L1090 310 L1220 420 L1300 370 L1400 440')}
  <path d="M390 320 L442 365 L410 358 L388 380 L366 356 L334 362 Z M1090 310 L1146 357 L1112 350 L1090 374 L1066 350 L1032 359 Z" fill="#f4f8f5"/>
  ${range('#4b8873', 'M0 520 L180 450 L340 520 L500 460 L720 550 L960 480 L1140 540 L1290 460 L1400 500')}
  ${range('#236349', 'M0 570 Q260 510 560 575 T1100 570 T1400 550')}
  ${forest('#17503c', [
    [70, 580, 1.1],
    [140, 570, 0.8],
    [1010, 610, 0.9],
    [1330, 570, 1],
  ])}
  <path d="M560 520 L624 596 H496 Z" fill="#e8873a"/><path d="M560 520 L624 596 H584 Z" fill="#c96c24"/><path d="M560 544 L578 596 H542 Z" fill="#ffe3a8"/>
  ${range('#123f30', 'M0 640 Q380 590 760 640 T1400 620')}
  ${forest('#0c2f24', [
    [210, 660, 1.7],
    [310, 670, 1.2],
    [1120, 680, 1.4],
    [1230, 680, 2],
  ])}
  <g fill="#fff" font-family="Montserrat, Open Sans, sans-serif" text-anchor="middle"><text x="700" y="226" font-size="54" font-weight="700">Tindral Campus</text><text x="700" y="276" font-size="31">Know it. Use it. Share it.</text></g>
</svg>`;
