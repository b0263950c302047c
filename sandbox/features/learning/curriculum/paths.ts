import type { Path } from '../types';
import { picture } from './builders';
import { PRODUCT_RANGES } from './encyclopaedia';
import { TRAINING } from './ids';

export const paths: Path[] = [
  {
    id: 61,
    name: 'Your first season',
    imageUrl: picture('welcome-to-tindral'),
    trainingIds: [
      TRAINING.welcome,
      TRAINING.fireSafety,
      TRAINING.atTheTill,
      TRAINING.fittingABoot,
      TRAINING.listeningToCustomers,
    ],
  },
  {
    id: 62,
    name: 'Climbing specialist',
    imageUrl: picture('rope-and-harness'),
    trainingIds: [TRAINING.ropeAndHarness, TRAINING.readingTheWeather],
  },
  {
    id: 63,
    name: 'Ready for the shop floor',
    imageUrl: picture('at-the-till'),
    trainingIds: [TRAINING.fireSafety, TRAINING.atTheTill],
  },
  {
    id: 64,
    name: 'Becoming a key holder',
    imageUrl: picture('safe-with-data'),
    trainingIds: [TRAINING.safeWithData, TRAINING.givingFeedback, TRAINING.leadingAShift],
  },
];

const PICTURES = ['fitting-a-boot', 'tents-for-every-season', 'packing-a-backpack', 'reading-the-weather'];

/** One path per product range: more than a page of them. */
export const specialistPaths: Path[] = PRODUCT_RANGES.map((range, index) => ({
  id: 601 + index,
  name: `Range expert: ${range.toLowerCase()}`,
  imageUrl: picture(PICTURES[index % PICTURES.length] ?? ''),
  trainingIds: [TRAINING.productEncyclopaedia, index % 3 === 0 ? TRAINING.fittingABoot : TRAINING.tents],
}));
