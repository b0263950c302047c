import { picture } from '../learning/curriculum/builders';

interface Article {
  slug: string;
  title: string;
  description: string;
  img: string;
  /** Without a body, the entry has no link. */
  body?: string;
}

export const articles: Article[] = [
  {
    slug: 'winter-range',
    title: 'The winter range has arrived',
    description: 'Three new four-season tents, and what to tell customers about each of them.',
    img: picture('tents-for-every-season'),
    body: `<p>The Fjell 2, Fjell 3 and Storm Dome are in every store from Monday.</p>
      <p>The Fjell tents are tunnels: light, roomy and quick to pitch with gloves on. The Storm Dome stands by
      itself and carries snow, so suggest it to anyone who camps above the tree line.</p>
      <p>Please pitch one of each on the shop floor before the weekend.</p>`,
  },
  {
    slug: 'climbing-day',
    title: 'Join the staff climbing day',
    description: 'A day on real rock with our instructors. Beginners welcome, all gear provided.',
    img: picture('rope-and-harness'),
    body: `<p>We meet at the Keswick store at 8:30 on the first Saturday of next month.</p>
      <p>Finish the training Rope and harness beforehand, and tell your store manager that you are coming.</p>`,
  },
  {
    slug: 'thank-you',
    title: '12,000 customers fitted this year',
    description: 'Thank you to everyone on the shop floor: returns are down by a third.',
    img: picture('fitting-a-boot'),
  },
];
