import { covers } from './covers';

interface Slide {
  cover: string;
  caption: string;
  spoken: string;
}

export const slides: Slide[] = [
  { cover: 'fitting-a-boot', caption: 'Fitting a boot', spoken: 'Fitting a boot, in three steps.' },
  {
    cover: 'listening-to-customers',
    caption: '1. Ask where they are going',
    spoken: 'First, ask where they are going, and with how much on their back.',
  },
  {
    cover: 'at-the-till',
    caption: '2. Measure both feet',
    spoken: 'Second, measure both feet, standing, and fit the larger one.',
  },
  {
    cover: 'reading-the-weather',
    caption: '3. Walk up and down the ramp',
    spoken: 'Third, let them walk. The heel stays down, and the toes stay free.',
  },
];

export const slideSvg = ({ cover, caption }: Slide) => {
  const { sky, scene } = covers[cover] ?? { sky: ['#fff', '#fff'], scene: '' };
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 450" width="1280" height="720">
<rect width="800" height="450" fill="${sky[1]}"/>${scene}
<rect y="370" width="800" height="80" fill="#12241d" opacity=".82"/>
<text x="400" y="421" text-anchor="middle" font-family="Open Sans" font-weight="600" font-size="32" fill="#fff">${caption}</text></svg>`;
};
