import type { Learner } from '../../data/learners';
import { DAY, HOUR } from '../../dates';
import { OFFER } from '../catalog/featuredOffers';
import { picture } from '../learning/curriculum/builders';
import { PRODUCT_RANGES } from '../learning/curriculum/encyclopaedia';
import { CATEGORY, TRAINING } from '../learning/curriculum/ids';
import { pathsOf } from '../learning/enrolments';

export const RULES = ['finished', 'finished_objective', 'timespent_real', 'timespent_eduduration'] as const;

export interface Perimeter {
  type: 'training' | 'training_path' | 'training_category' | 'objective';
  id: number;
}

export interface Objective {
  id: number;
  title: string;
  imageUrl: string;
  rule: (typeof RULES)[number];
  /** The target of the time rules. */
  minutes?: number;
  perimeters: Perimeter[];
  points: number;
  start: number | null;
  end: number | null;
}

const TODAY = Math.floor(Date.now() / DAY) * DAY;

const of = (type: Perimeter['type'], ...ids: number[]) => ids.map(id => ({ type, id }));

const period = (startDay: number | null, endDay: number | null) => ({
  start: startDay === null ? null : TODAY + startDay * DAY + 8 * HOUR,
  end: endDay === null ? null : TODAY + endDay * DAY + 18 * HOUR,
});

const objective = (id: number, title: string, cover: string, facts: Partial<Objective>): Objective => ({
  id,
  title,
  imageUrl: cover && picture(cover),
  rule: 'finished',
  perimeters: [],
  points: 0,
  ...period(null, null),
  ...facts,
});

/** With the starting progress: 301-304 are completed, 305-309 ongoing and the others not started. */
const featured = [
  objective(301, 'Settle in', 'welcome-to-tindral', {
    perimeters: of('training', TRAINING.welcome, TRAINING.behindTheStore),
    points: 100,
    ...period(-120, -90),
  }),
  objective(302, 'Half an hour on the basics', 'at-the-till', {
    rule: 'timespent_eduduration',
    minutes: 30,
    perimeters: of('training_path', 63),
    points: 150,
    ...period(-90, -45),
  }),
  objective(303, 'Know your way out', 'fire-safety', {
    rule: 'timespent_real',
    minutes: 5,
    perimeters: of('training', TRAINING.fireSafety),
  }),
  objective(304, 'Pass your probation', 'behind-the-store', {
    rule: 'finished_objective',
    perimeters: of('objective', 301, 302),
    points: 120,
    ...period(null, -30),
  }),
  objective(305, 'Ready for the hiking season', 'fitting-a-boot', {
    perimeters: of(
      'training',
      TRAINING.fittingABoot,
      TRAINING.atTheTill,
      TRAINING.readyForTheTrail,
      OFFER.direct,
    ),
    points: 300,
    ...period(-20, 40),
  }),
  objective(306, 'Ten hours of safety and service', 'first-aid-in-the-store', {
    rule: 'timespent_real',
    minutes: 600,
    perimeters: of('training_category', CATEGORY.safety, CATEGORY.customers),
    points: 200,
    ...period(-60, 120),
  }),
  objective(307, 'Complete your first season', 'listening-to-customers', {
    rule: 'timespent_eduduration',
    minutes: 240,
    perimeters: of('training_path', 61),
    points: 80,
    ...period(-100, null),
  }),
  objective(308, 'Become a trusted adviser', 'tents-for-every-season', {
    rule: 'finished_objective',
    perimeters: of('objective', 304, 305, 306),
    points: 500,
    ...period(-10, 180),
  }),
  objective(309, 'Keep your climbing knowledge fresh', '', {
    perimeters: of('training', TRAINING.ropeAndHarness),
  }),
  objective(310, 'Pack like a guide', 'packing-a-backpack', {
    perimeters: of('training', TRAINING.readyForTheTrail),
    points: 50,
    ...period(0, 14),
  }),
  objective(311, 'An hour of mountain weather', 'reading-the-weather', {
    rule: 'timespent_real',
    minutes: 60,
    perimeters: of('training', TRAINING.readingTheWeather),
    points: 90,
    ...period(7, 60),
  }),
  objective(312, 'Prepare to hold the keys', 'safe-with-data', {
    rule: 'timespent_eduduration',
    minutes: 45,
    perimeters: of('training_path', 64),
    ...period(30, 120),
  }),
  objective(313, 'Lead a weekend hike', '', {
    rule: 'finished_objective',
    perimeters: of('objective', 310, 311),
    points: 250,
  }),
];

const STAGES = [
  { verb: 'Ring up', trainingId: TRAINING.atTheTill, cover: 'at-the-till' },
  { verb: 'Advise on', trainingId: TRAINING.listeningToCustomers, cover: 'listening-to-customers' },
  { verb: 'Read up on', trainingId: TRAINING.storeLibrary, cover: 'packing-a-backpack' },
];

/** Three per product range, which fills more than a page of each tab. */
const byRange = STAGES.flatMap(({ verb, trainingId, cover }, stage) =>
  PRODUCT_RANGES.map((range, index) =>
    objective(3100 + 100 * stage + index, `${verb} ${range.toLowerCase()}`, cover, {
      perimeters: of('training', trainingId),
      points: 10 * (index % 12),
      ...period(-7 * index, 7 * (index + 1)),
    }),
  ),
);

export const objectivesOf = (learner: Learner) => {
  if (pathsOf(learner).length === 0) return [];
  return learner.username === 'veteran' ? [...featured, ...byRange] : featured;
};

export const levels = [
  { levelId: 21, level: 'Day walker', cover: 'welcome-to-tindral', points: 50 },
  { levelId: 22, level: 'Trekker', cover: 'packing-a-backpack', points: 150 },
  { levelId: 23, level: 'Pathfinder', cover: 'tents-for-every-season', points: 300 },
  { levelId: 24, level: 'Alpinist', cover: 'rope-and-harness', points: 450 },
  { levelId: 25, level: 'Mountain guide', cover: 'reading-the-weather', points: 1000 },
].map(({ cover, ...level }) => ({ ...level, imageUrl: picture(cover) }));
