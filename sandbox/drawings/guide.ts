import { covers } from './covers';

interface Page {
  title: string;
  cover?: string;
  paragraphs: string[];
}

/** The pages of "Fitting a boot", a document that many steps share. */
export const guide: Page[] = [
  {
    title: 'Fitting a boot',
    cover: 'fitting-a-boot',
    paragraphs: [
      'A guide for everyone who sells footwear.',
      'A boot that fits is the difference between a customer who comes back with a story and one who comes back with a blister. It takes ten minutes, and most of them are spent listening.',
    ],
  },
  {
    title: '1. Ask before you measure',
    paragraphs: [
      'Where are they going, for how long, and with how much on their back? A day on good paths asks for a light, flexible shoe. A week across scree with fifteen kilograms asks for a stiff sole and a high ankle.',
      'Ask about old injuries, and about the boots they have now. Look at how those soles are worn: the inner edge speaks of a foot that rolls inwards.',
      'Write the answers on the fitting card. Whoever serves them next will be glad of it.',
    ],
  },
  {
    title: '2. Measure both feet, standing',
    paragraphs: [
      'Feet swell during the day and spread under weight. Measure in the afternoon if you can, always standing, always in the socks that will be worn.',
      'Take length and width of both feet and fit the larger one. Leave the width of a finger between the longest toe and the front of the boot.',
      'Between two sizes, choose the larger and take up the room with a thicker insole.',
    ],
  },
  {
    title: '3. Walk, climb, come down',
    paragraphs: [
      'Lace from the toes up, firmly over the instep, a little looser above the ankle. Then let the customer walk for five minutes, and use the ramp.',
      'Going up, the heel must not lift by more than a few millimetres. Coming down, the toes must not touch the front. If either happens, lace again once; if it happens again, try another last, not another size.',
      'Offer to exchange boots that were worn indoors only, within thirty days.',
    ],
  },
];

const LINE_LENGTH = 68;

const wrap = (paragraph: string) =>
  paragraph.split(' ').reduce<string[]>((lines, word) => {
    const last = lines.at(-1);
    if (last !== undefined && `${last} ${word}`.length <= LINE_LENGTH)
      return [...lines.slice(0, -1), `${last} ${word}`];
    return [...lines, word];
  }, []);

const paragraphLines = (paragraphs: string[]) => paragraphs.flatMap(paragraph => [...wrap(paragraph), '']);

export const guidePageSvg = ({ title, cover, paragraphs }: Page, number: number) => {
  const top = cover ? 480 : 170;
  const { sky, scene } = covers[cover ?? ''] ?? { sky: ['#fff', '#fff'], scene: '' };
  const picture = `<svg x="60" y="60" width="475" height="267" viewBox="0 0 800 450"><rect width="800" height="450" fill="${sky[0]}"/>${scene}</svg>`;
  const lines = paragraphLines(paragraphs).map(
    (line, index) => `<text x="60" y="${top + index * 22}" font-size="13.5" fill="#32325d">${line}</text>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 595 842" width="595" height="842" font-family="Open Sans">
<rect width="595" height="842" fill="#fff"/>${cover ? picture : ''}
<text x="60" y="${top - 60}" font-size="28" font-weight="700" fill="#1f6f54">${title}</text>${lines.join('')}
<text x="60" y="800" font-size="10" fill="#7b8794">Tindral Campus</text><text x="535" y="800" font-size="10" text-anchor="end" fill="#7b8794">${number}</text></svg>`;
};

export const guideText = guide
  .map(({ title, paragraphs }) => [title, ...paragraphs].join('\n\n'))
  .join('\n\n\n');
