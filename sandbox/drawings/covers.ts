/** A training's cover: a scene of flat shapes, 800 by 450, lit from the upper left. */
interface Cover {
  /**
   * Top colour first, then bottom; coverSvg reads the pair by position to make a vertical
   * gradient. Swapping the two turns the sky upside down.
   */
  sky: [string, string];
  /**
   * SVG markup without an svg element around it, drawn in the 800 by 450 coordinates. It is
   * inserted unescaped over the sky, so it must be well-formed, and its shapes paint in the order
   * written. The id sky is already taken by the gradient.
   */
  scene: string;
}

/**
 * Draws a gentle wave across the full width and fills it down to the bottom edge. At the default
 * 370 the line runs from 370 through 364 in the middle to 356 at the right. T mirrors the first
 * control point, so the left half bulges up and the right half sags. A larger y means less ground:
 * 410 leaves only a strip.
 */
const ground = (colour: string, y = 370) =>
  `<path d="M0 ${y} Q200 ${y - 26} 400 ${y - 6} T800 ${y - 14} V450 H0 Z" fill="${colour}"/>`;

/**
 * Takes the peaks and valleys as "x,y" pairs from left to right and adds the two bottom corners
 * itself. The outline slopes straight from the corner to the first pair, so starting at 120,250
 * leaves a triangle of sky at the left. Starting with 0,380 gives a vertical left edge instead.
 * Unlike ground, which curves, this keeps sharp corners.
 */
const ridge = (colour: string, points: string) =>
  `<polygon points="0,450 ${points} 800,450" fill="${colour}"/>`;

/**
 * Paints a faint halo of 1.6 times the radius first and the solid disc over it. A radius of 40
 * gives a halo of 64, so at y 110 the glow starts at y 46. Allow for the halo when placing it near
 * an edge, where the picture cuts it off.
 */
const sun = (x: number, y: number, radius: number, colour = '#ffd98a') =>
  `<circle cx="${x}" cy="${y}" r="${radius * 1.6}" fill="${colour}" opacity=".25"/><circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;

/**
 * The origin is the foot of the tree, with foliage from 0 up to -110 and 40 to either side, and a
 * trunk that shows 8 below. At y 372 and size 1.3 the tip is at y 229 and the tree is 104 wide.
 * The translate must stand before the scale in the attribute, or the position would be multiplied
 * by the size as well. The banner uses this shape too, and there the canvas is larger.
 */
export const pine = (x: number, y: number, size: number, colour: string) =>
  `<g transform="translate(${x} ${y}) scale(${size})"><rect x="-4" y="-6" width="8" height="14" fill="#6b4a35"/><path d="M0 -110 L26 -58 H13 L34 -22 H17 L40 0 H-40 L-17 -22 H-34 L-13 -58 H-26 Z" fill="${colour}"/></g>`;

/**
 * A speech bubble of fixed height 130, placed by its upper left corner. The tail is measured from
 * the bubble's left side and starts 10 above the lower edge, so that the shapes overlap without a
 * seam; its tip lies 4 further right and 36 below the bubble. With x 150, y 78 and tail 56, the
 * tip is at 210,244. The lines are bar widths, drawn at y 32, 60 and 88; a fourth would end only 2
 * above the edge. A bar up to width minus 60 keeps equal side margins.
 */
const bubble = (x: number, y: number, width: number, colour: string, tail: number, lines: number[]) =>
  `<g transform="translate(${x} ${y})"><rect width="${width}" height="130" rx="26" fill="${colour}"/><path d="M${tail} 120 l4 46 l44 -46 Z" fill="${colour}"/>${lines
    .map(
      (line, index) =>
        `<rect x="30" y="${32 + index * 28}" width="${line}" height="12" rx="6" fill="#fff" opacity=".85"/>`,
    )
    .join('')}</g>`;

/**
 * A carton placed by its upper left corner, with a 24 wide strip of tape centred on it and a
 * shaded base. To stand on a shelf, y plus height must equal the shelf's top edge: 110 + 86 = 196
 * for the upper one and 254 + 86 = 340 for the lower. When changing a height, move y by the same
 * amount the other way.
 */
const box = (x: number, y: number, width: number, height: number, colour = '#d9a066') =>
  `<g transform="translate(${x} ${y})"><rect width="${width}" height="${height}" rx="4" fill="${colour}"/><rect x="${width / 2 - 12}" width="24" height="${height}" fill="#fff" opacity=".25"/><rect y="${height - 8}" width="${width}" height="8" fill="#000" opacity=".08"/></g>`;

/**
 * The scenes are assembled while this object is created, so the helpers, being constants, must be
 * declared above it. Within a scene the order is depth: ridges before ground, and ground before
 * whatever stands on it. In at-the-till, nested maps draw 3 rows of 5 keys, from 286,258 to
 * 478,306. Both joins are needed there, because an array placed in a template string would
 * otherwise bring commas into the markup. The type accepts any string as a key, yet an unknown one
 * yields undefined.
 */
export const covers: Record<string, Cover> = {
  'fitting-a-boot': {
    sky: ['#f9e3c4', '#f3c38f'],
    scene: `${ground('#c98d5a')}
      <path d="M318 96 h118 q10 0 10 12 l4 116 q2 34 40 44 l72 20 q44 14 44 56 v22 H306 V108 q0 -12 12 -12 Z" fill="#7c4a2d"/>
      <path d="M318 96 h118 q10 0 10 12 v18 H306 v-18 q0 -12 12 -12 Z" fill="#5c3520"/>
      <path d="M306 344 h300 v22 H306 Z" fill="#f6efe6"/><path d="M300 362 h312 v24 q0 8 -8 8 H308 q-8 0 -8 -8 Z" fill="#2f2a28"/>
      <path d="M330 394 v10 M366 394 v10 M402 394 v10 M510 394 v10 M546 394 v10 M582 394 v10" stroke="#2f2a28" stroke-width="18"/>
      <g stroke="#ffd27d" stroke-width="7" stroke-linecap="round"><path d="M398 154 l44 10 M398 184 l46 10 M402 214 l48 12 M412 244 l52 16"/></g>
      <path d="M452 272 q-40 30 -30 72" fill="none" stroke="#5c3520" stroke-width="6"/>`,
  },
  'rope-and-harness': {
    sky: ['#cfe6ee', '#8fbccb'],
    scene: `<path d="M0 0 H250 L310 90 L270 180 L330 290 L280 450 H0 Z" fill="#6d7f86"/><path d="M0 0 H170 L216 110 L170 220 L214 330 L180 450 H0 Z" fill="#586a71"/>
      <path d="M560 0 V110" stroke="#e8543f" stroke-width="14"/>
      <rect x="496" y="96" width="128" height="220" rx="64" fill="none" stroke="#f2b705" stroke-width="26"/>
      <rect x="484" y="172" width="26" height="84" rx="8" fill="#c98f00"/><rect x="478" y="186" width="38" height="40" rx="10" fill="#3b4a50"/>
      <path d="M560 316 q-20 70 -110 84 t-170 -20" fill="none" stroke="#e8543f" stroke-width="14" stroke-linecap="round"/>
      <path d="M560 316 q40 60 130 50 t110 -40" fill="none" stroke="#e8543f" stroke-width="14" stroke-linecap="round"/>`,
  },
  'tents-for-every-season': {
    sky: ['#1f2b4d', '#4a5f8f'],
    scene: `<g fill="#fff"><circle cx="90" cy="60" r="3"/><circle cx="210" cy="110" r="2"/><circle cx="330" cy="46" r="3"/><circle cx="470" cy="90" r="2"/><circle cx="590" cy="40" r="3"/><circle cx="540" cy="150" r="2"/></g>
      ${sun(680, 92, 34, '#f4ecd0')}${ridge('#2c3b63', '120,250 240,320 380,210 520,330 660,240')}${ground('#24404a', 350)}
      ${pine(110, 372, 1.3, '#17323a')}${pine(190, 386, 0.9, '#1d3c45')}${pine(720, 380, 1.2, '#17323a')}
      <path d="M400 170 L590 390 H210 Z" fill="#e8873a"/><path d="M400 170 L590 390 H470 Z" fill="#c96c24"/><path d="M400 226 L452 390 H348 Z" fill="#ffe3a8"/><path d="M400 226 L400 390 H348 Z" fill="#ffd27d"/>
      <path d="M210 390 l-34 12 M590 390 l34 12" stroke="#f4ecd0" stroke-width="4"/>`,
  },
  'first-aid-in-the-store': {
    sky: ['#e7f3f1', '#b9dcd6'],
    scene: `${ground('#8ec3b9')}
      <path d="M330 150 v-26 q0 -26 26 -26 h88 q26 0 26 26 v26" fill="none" stroke="#8f2f2b" stroke-width="18"/>
      <rect x="220" y="146" width="360" height="236" rx="26" fill="#d9473f"/><rect x="220" y="326" width="360" height="56" rx="26" fill="#b93a33"/><rect x="220" y="146" width="360" height="200" rx="26" fill="#e2554d"/>
      <circle cx="400" cy="252" r="74" fill="#fff"/><path d="M382 206 h36 v28 h28 v36 h-28 v28 h-36 v-28 h-28 v-36 h28 Z" fill="#e2554d"/>
      <rect x="620" y="318" width="120" height="44" rx="22" fill="#f1cfa4" transform="rotate(-18 680 340)"/><rect x="660" y="318" width="40" height="44" fill="#e0b482" transform="rotate(-18 680 340)"/>`,
  },
  'fire-safety': {
    sky: ['#fff1dc', '#ffc9a0'],
    scene: `${ground('#b96a4b')}
      <path d="M560 378 q-92 -20 -70 -116 q10 -42 46 -72 q-4 40 22 50 q-6 -70 40 -116 q0 60 40 96 q46 50 16 110 q-22 44 -94 48 Z" fill="#f0642f"/><path d="M572 378 q-46 -16 -34 -66 q8 -24 28 -42 q2 26 18 32 q4 -26 22 -44 q8 40 22 62 q12 44 -56 58 Z" fill="#ffd27d"/>
      <rect x="214" y="166" width="128" height="220" rx="44" fill="#cf2f2f"/><rect x="214" y="166" width="44" height="220" rx="22" fill="#e2504a"/><rect x="252" y="126" width="52" height="48" rx="8" fill="#3a3d42"/><path d="M252 138 l-52 -22 M304 132 h58" stroke="#3a3d42" stroke-width="14" stroke-linecap="round"/>
      <path d="M304 146 q92 6 84 94 l-4 50" fill="none" stroke="#3a3d42" stroke-width="14" stroke-linecap="round"/><path d="M366 284 h36 l12 44 h-60 Z" fill="#3a3d42"/><rect x="232" y="250" width="92" height="66" rx="8" fill="#fff" opacity=".9"/>`,
  },
  'listening-to-customers': {
    sky: ['#e9e6f7', '#c4bce8'],
    scene: `${bubble(150, 78, 300, '#5b4bb3', 56, [220, 170, 120])}${bubble(380, 196, 280, '#1f8a70', 190, [200, 160, 90])}
      <circle cx="128" cy="372" r="34" fill="#3f3480"/><path d="M64 450 q0 -46 64 -46 t64 46 Z" fill="#3f3480"/><circle cx="668" cy="398" r="30" fill="#15614f"/><path d="M610 450 q6 -22 58 -22 t58 22 Z" fill="#15614f"/>`,
  },
  'at-the-till': {
    sky: ['#e3eefb', '#b4cdea'],
    scene: `${ground('#7f9dc0')}
      <path d="M250 232 h300 l34 110 H216 Z" fill="#3d5a80"/><rect x="200" y="336" width="400" height="50" rx="10" fill="#2b4262"/><rect x="330" y="92" width="190" height="122" rx="12" fill="#22334d"/><rect x="344" y="106" width="162" height="94" rx="6" fill="#9fd8cb"/><rect x="412" y="214" width="26" height="30" fill="#22334d"/>
      <text x="425" y="168" font-family="Open Sans" font-weight="700" font-size="42" text-anchor="middle" fill="#1c4e45">48.90</text>
      <g fill="#dfe8f4">${[0, 1, 2].map(row => [0, 1, 2, 3, 4].map(column => `<rect x="${286 + column * 48}" y="${258 + row * 24}" width="34" height="14" rx="4"/>`).join('')).join('')}</g>
      <rect x="590" y="196" width="140" height="88" rx="12" fill="#ee6c4d" transform="rotate(14 660 240)"/><rect x="590" y="214" width="140" height="18" fill="#9d3a22" transform="rotate(14 660 240)"/>`,
  },
  'packing-a-backpack': {
    sky: ['#def0dc', '#a9d3a5'],
    scene: `${ground('#6fa46d')}${pine(120, 366, 1.4, '#3f7a4d')}${pine(690, 372, 1.6, '#3f7a4d')}
      <path d="M352 108 q48 -44 96 0" fill="none" stroke="#20503f" stroke-width="14"/><rect x="278" y="102" width="244" height="286" rx="62" fill="#2f7d5f"/><rect x="278" y="102" width="244" height="96" rx="48" fill="#27694f"/>
      <rect x="310" y="242" width="180" height="124" rx="26" fill="#3d9873"/><path d="M310 278 h180" stroke="#20503f" stroke-width="8"/><rect x="388" y="268" width="24" height="34" rx="6" fill="#f2b705"/><rect x="244" y="220" width="40" height="122" rx="18" fill="#27694f"/><rect x="516" y="220" width="40" height="122" rx="18" fill="#27694f"/>
      <rect x="290" y="60" width="220" height="52" rx="26" fill="#e8873a"/><path d="M340 60 v52 M460 60 v52" stroke="#9d5518" stroke-width="10"/>`,
  },
  'reading-the-weather': {
    sky: ['#dff1fb', '#9cc9e6'],
    scene: `${sun(610, 110, 52)}${ridge('#88a9bf', '110,300 250,170 360,290 480,190 640,320')}${ridge('#54788f', '0,380 170,250 300,370 430,240 600,390 740,290')}
      <path d="M250 170 l-42 40 l24 -6 l18 18 l16 -20 l24 6 Z M430 240 l-44 46 l26 -8 l18 18 l18 -18 l24 10 Z" fill="#fff"/>
      <g fill="#fff"><path d="M120 128 a34 34 0 0 1 66 -10 a28 28 0 0 1 40 26 a20 20 0 0 1 -8 38 H124 a27 27 0 0 1 -4 -54 Z" opacity=".95"/><path d="M470 96 a24 24 0 0 1 46 -8 a20 20 0 0 1 30 18 a14 14 0 0 1 -6 28 H472 a19 19 0 0 1 -2 -38 Z" opacity=".8"/></g>
      ${ground('#3e7a5a', 410)}`,
  },
  'safe-with-data': {
    sky: ['#e6ecf5', '#b7c4dc'],
    scene: `<rect x="190" y="92" width="420" height="262" rx="18" fill="#2d3748"/><rect x="208" y="110" width="384" height="226" rx="8" fill="#5f8dd3"/><path d="M140 354 h520 l24 30 q4 10 -10 10 H126 q-14 0 -10 -10 Z" fill="#4a5568"/>
      <path d="M358 214 v-30 q0 -42 42 -42 t42 42 v30" fill="none" stroke="#fff" stroke-width="16"/><rect x="334" y="206" width="132" height="104" rx="16" fill="#ffd27d"/><circle cx="400" cy="248" r="14" fill="#7a5a12"/><rect x="394" y="252" width="12" height="32" rx="6" fill="#7a5a12"/>`,
  },
  'welcome-to-tindral': {
    sky: ['#d8efe6', '#8cc7b0'],
    scene: `${sun(150, 110, 40)}${ridge('#5ba389', '90,310 240,190 400,320 560,200 720,320')}${ground('#2f7d5f', 372)}${pine(90, 392, 1.1, '#1f6f54')}${pine(710, 392, 1.3, '#1f6f54')}
      <rect x="390" y="96" width="22" height="300" rx="6" fill="#7c5a3c"/>
      <path d="M330 120 h210 l34 32 l-34 32 H330 Z" fill="#f6efe6"/><path d="M474 202 H264 l-34 32 l34 32 h210 Z" fill="#f2b705"/><path d="M346 284 h170 l30 28 l-30 28 H346 Z" fill="#f6efe6"/>
      <g fill="#1f6f54" opacity=".8"><rect x="352" y="146" width="150" height="12" rx="6"/><rect x="290" y="228" width="150" height="12" rx="6"/><rect x="366" y="306" width="120" height="12" rx="6"/></g>`,
  },
  'behind-the-store': {
    sky: ['#f4ece1', '#dcc7a8'],
    scene: `<g fill="#5d6b7a"><rect x="120" y="70" width="16" height="330"/><rect x="664" y="70" width="16" height="330"/><rect x="110" y="196" width="580" height="14"/><rect x="110" y="340" width="580" height="14"/></g>
      ${box(160, 110, 110, 86)}${box(284, 130, 90, 66, '#c98d5a')}${box(420, 96, 140, 100)}${box(576, 140, 70, 56, '#c98d5a')}
      ${box(156, 254, 150, 86, '#c98d5a')}${box(322, 270, 96, 70)}${box(470, 240, 120, 100, '#c98d5a')}${box(600, 286, 54, 54)}
      <rect y="400" width="800" height="50" fill="#b49a78"/>`,
  },
};

/**
 * Wraps a scene into a complete SVG document: gradient definition, full-size sky, then the scene
 * on top. The first stop has no offset and so counts as 0. The fixed width and height give the
 * natural size, while the viewBox lets the drawing scale. The id sky is the same in every result,
 * so several covers placed inline in one page would share the first gradient. The argument is
 * destructured at once, so passing the undefined of an unknown key throws a TypeError. The string
 * starts with a line break, which XML permits here because no declaration follows.
 */
export const coverSvg = ({ sky: [top, bottom], scene }: Cover) => `
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 450" width="800" height="450">
<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs>
<rect width="800" height="450" fill="url(#sky)"/>${scene}</svg>`;
