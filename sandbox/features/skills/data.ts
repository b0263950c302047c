import { DAY, HOUR } from '../../dates';
import { PRODUCT_RANGES } from '../learning/curriculum/encyclopaedia';
import { TRAINER, TRAINING } from '../learning/curriculum/ids';
import type { Training } from '../learning/types';

const TITLES: Record<number, string[]> = {
  [TRAINING.fittingABoot]: ['Measuring a foot', 'Choosing the right last', 'Lacing for comfort'],
  [TRAINING.listeningToCustomers]: ['Asking open questions', 'Summing up a need'],
  [TRAINING.ropeAndHarness]: ['Fitting a harness', 'Inspecting a rope'],
  [TRAINING.bootFitterExam]: ['Reading a gait', 'Shaping an insole', 'Stretching a pressure point'],
  [TRAINING.productEncyclopaedia]: PRODUCT_RANGES.map(range => `Advising on ${range.toLowerCase()}`),
};

/** Newest first. */
const VERDICTS: { criteria: string | null; comment: string | null }[] = [
  {
    criteria: 'Works unaided',
    comment: 'Calm and thorough on a busy Saturday. The customer understood every step.',
  },
  {
    criteria: 'Works with a little help',
    comment: 'Good result. Take a moment to explain what you are doing, and why.',
  },
  { criteria: 'Works with a little help', comment: null },
  {
    criteria: 'Still learning',
    comment: 'You know the theory. Shadow a colleague a few more times, then try again.',
  },
  { criteria: null, comment: null },
];

const ASSESSORS = Object.values(TRAINER);
/** By the skill's position: more than a page, a few, and a single one. */
const ASSESSMENT_COUNTS = [23, 4, 1];
const LATEST = Math.floor(Date.now() / DAY) * DAY - DAY + 14 * HOUR;

const assessmentsOf = (skillId: number, position: number) => {
  const count = ASSESSMENT_COUNTS[position % ASSESSMENT_COUNTS.length] ?? 1;
  return Array.from({ length: count }, (_, index) => ({
    id: skillId * 100 + index,
    assessorId: ASSESSORS[(position + index) % ASSESSORS.length],
    time: LATEST - (position + 7 * index) * DAY,
    ...VERDICTS[(position + index) % VERDICTS.length],
  }));
};

export type Assessment = ReturnType<typeof assessmentsOf>[number];

/** A skill's id is its training's id followed by two digits. The most recently assessed comes first. */
export const skillsOf = ({ id: trainingId }: Training) =>
  (TITLES[trainingId] ?? []).map((title, position) => {
    const id = trainingId * 100 + position + 1;
    return { id, title, assessments: assessmentsOf(id, position) };
  });
