const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`;

interface Person {
  background: string;
  skin: string;
  hair: string;
  shirt: string;
  /** Layers behind and in front of the face. */
  behind: string;
  before: string;
}

const portrait = ({ background, skin, hair, shirt, behind, before }: Person) =>
  svg(
    320,
    320,
    `<rect width="320" height="320" fill="${background}"/><g fill="${hair}">${behind}</g>
    <path d="M40 320 q8 -82 120 -82 t120 82 Z" fill="${shirt}"/><path d="M130 200 h60 v42 q-30 32 -60 0 Z" fill="${skin}"/><path d="M130 214 q30 22 60 0 v14 q-30 20 -60 0 Z" fill="#000" opacity=".1"/>
    <ellipse cx="160" cy="144" rx="60" ry="70" fill="${skin}"/><g fill="${hair}">${before}</g>
    <g fill="#2b2320"><circle cx="137" cy="148" r="6"/><circle cx="183" cy="148" r="6"/></g><path d="M138 180 q22 20 44 0" fill="none" stroke="#2b2320" stroke-width="5" stroke-linecap="round"/>`,
  );

const round = (colour: string, content: string) =>
  svg(240, 240, `<rect width="240" height="240" fill="${colour}"/>${content}`);

const badge = (ribbon: string, motif: string) =>
  round(
    '#fff',
    `<path d="M78 140 L60 226 L94 208 L112 232 L124 160 Z M162 140 L180 226 L146 208 L128 232 L116 160 Z" fill="${ribbon}"/>
    <circle cx="120" cy="100" r="84" fill="#f2b705"/><circle cx="120" cy="100" r="68" fill="#fff3cf"/>${motif}`,
  );

const arches = (colour: string, opacity: number, radii: number[], x: number, y: number) =>
  radii
    .map(radius => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}" opacity="${opacity}"/>`)
    .join('');

const room = (x: number, y: number, width: number, height: number, colour: string, name: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${colour}" stroke="#32465a" stroke-width="6"/><text x="${x + width / 2}" y="${y + height / 2 + 10}" text-anchor="middle" font-family="Open Sans" font-size="30" fill="#32465a">${name}</text>`;

const face = (x: number, y: number, radius: number, hair: string) =>
  `<circle cx="${x}" cy="${y - radius * 0.25}" r="${radius * 1.08}" fill="${hair}"/><circle cx="${x}" cy="${y}" r="${radius}" fill="#ffcf4a"/><circle cx="${x - radius * 0.35}" cy="${y}" r="${radius * 0.13}"/><circle cx="${x + radius * 0.35}" cy="${y}" r="${radius * 0.13}"/><path d="M${x - radius * 0.4} ${y + radius * 0.4} q${radius * 0.4} ${radius * 0.4} ${radius * 0.8} 0" fill="none" stroke="#000" stroke-width="2"/>`;

/** The family emoji, which no system font can render from the editor's code. */
const FAMILY = 'emoji/ajax/libs/emojione/2.0.1/assets/png/1f468-1f469-1f466.png';

export const pictures: Record<string, string> = {
  [FAMILY]: svg(
    64,
    64,
    face(19, 24, 15, '#5c3520') + face(45, 24, 15, '#b5542d') + face(32, 48, 12, '#5c3520'),
  ),
  'pictures/portrait-maya.jpg': portrait({
    background: '#f6c9a8',
    skin: '#f3c9a5',
    hair: '#b5542d',
    shirt: '#1f6f54',
    behind: '<path d="M84 140 q0 -92 76 -92 t76 92 v84 q-76 40 -152 0 Z"/>',
    before: '<path d="M98 136 q2 -74 66 -74 t58 74 q-24 -34 -62 -42 q-30 26 -62 42 Z"/>',
  }),
  'pictures/portrait-jonas.jpg': portrait({
    background: '#bcd6e8',
    skin: '#eec19c',
    hair: '#4a3628',
    shirt: '#3d5a80',
    behind: '',
    before:
      '<path d="M98 128 q-8 -76 64 -76 t62 76 q-12 -30 -26 -34 q-46 10 -76 -6 q-16 12 -24 40 Z"/><path d="M100 156 q6 62 60 64 t60 -64 q-8 22 -24 26 q-36 -18 -72 0 q-16 -4 -24 -26 Z" opacity=".85"/>',
  }),
  'pictures/portrait-amina.jpg': portrait({
    background: '#f2e0b8',
    skin: '#c98f66',
    hair: '#7a2f5a',
    shirt: '#7a2f5a',
    behind: '<path d="M78 150 q-4 -108 82 -108 t82 108 q0 60 22 110 H56 q22 -50 22 -110 Z"/>',
    before:
      '<path d="M96 156 q-6 -92 64 -92 t64 92 q-10 -62 -64 -62 t-64 62 Z"/><path d="M96 150 q6 66 64 72 q58 -6 64 -72 l16 80 q-80 60 -160 0 Z"/>',
  }),
  'pictures/portrait-tomas.jpg': portrait({
    background: '#cfe3c8',
    skin: '#8a5a3c',
    hair: '#1f1a18',
    shirt: '#e8873a',
    behind: '',
    before: '<path d="M98 132 q-10 -84 62 -84 t62 84 q-10 -40 -62 -40 t-62 40 Z"/>',
  }),
  'pictures/group-store.jpg': round(
    '#1f6f54',
    '<path d="M50 96 L66 56 H174 L190 96 Z" fill="#f2b705"/><path d="M50 96 a17 17 0 0 0 35 0 a17 17 0 0 0 35 0 a17 17 0 0 0 35 0 a17 17 0 0 0 35 0 Z" fill="#fff"/><path d="M60 122 h120 v66 H60 Z" fill="#dff1e8"/><rect x="128" y="134" width="34" height="54" fill="#1f6f54"/><rect x="76" y="134" width="38" height="30" fill="#8cc7b0"/>',
  ),
  'pictures/group-first-aid.jpg': round(
    '#d9473f',
    '<circle cx="120" cy="120" r="70" fill="#fff"/><path d="M102 74 h36 v28 h28 v36 h-28 v28 h-36 v-28 H74 v-36 h28 Z" fill="#d9473f"/>',
  ),
  'pictures/badge-rope.jpg': badge(
    '#e8543f',
    '<rect x="96" y="54" width="48" height="90" rx="24" fill="none" stroke="#3b4a50" stroke-width="11"/><path d="M60 128 q40 30 60 12 t60 -16" fill="none" stroke="#e8543f" stroke-width="9" stroke-linecap="round"/>',
  ),
  'pictures/badge-boots.jpg': badge(
    '#1f6f54',
    '<path d="M88 58 h36 l2 40 q2 12 16 16 l18 6 q12 4 12 18 H84 Z" fill="#7c4a2d"/><rect x="82" y="136" width="92" height="10" rx="4" fill="#2f2a28"/>',
  ),
  'pictures/tindral-logo.png': svg(
    640,
    200,
    '<g transform="translate(23)"><path d="M40 160 L118 34 L152 90 L172 60 L232 160 Z" fill="#1f6f54"/><path d="M118 34 L152 90 L136 112 L118 92 L98 108 L88 82 Z" fill="#f2b705"/><text x="262" y="132" font-family="Open Sans" font-weight="700" font-size="92" letter-spacing="-2" fill="#1d3a30">tindral</text></g>',
  ),
  'pictures/mellby-logo.png': svg(
    640,
    200,
    '<g transform="translate(37)"><path d="M46 140 a72 72 0 0 1 144 0 M80 140 a38 38 0 0 1 76 0" fill="none" stroke="#8a2f62" stroke-width="20"/><circle cx="118" cy="136" r="13" fill="#f3a73f"/><text x="236" y="140" font-family="Open Sans" font-weight="600" font-size="92" fill="#4a1a35">Mellby</text></g>',
  ),
  'pictures/mellby-background.jpg': svg(
    1080,
    1920,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#fffaf6"/><stop offset="1" stop-color="#f6dfe6"/></linearGradient></defs><rect width="1080" height="1920" fill="url(#sky)"/>
    ${arches('#e9b9cb', 0.28, [860, 700, 540], 1080, 1960)}${arches('#c77aa0', 0.16, [620, 470, 320], 120, 2000)}${arches('#f3cf9f', 0.22, [260, 190], 960, 120)}`,
  ),
  'documents/store-plan.png': svg(
    1400,
    1000,
    `<rect width="1400" height="1000" fill="#fff"/>${room(60, 60, 620, 420, '#dff1e8', 'Boots and clothing')}${room(680, 60, 660, 300, '#fdf0cf', 'Tents')}${room(680, 360, 400, 300, '#e3eefb', 'Climbing')}${room(1080, 360, 260, 300, '#f4ece1', 'Stock room')}${room(60, 480, 620, 460, '#fbe3e0', 'Tills and entrance')}${room(680, 660, 660, 280, '#ece9f8', 'Workshop')}<path d="M260 940 h220" stroke="#fff" stroke-width="12"/>`,
  ),
};
