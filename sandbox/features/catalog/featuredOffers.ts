/*
 * Defines the sample offers of the catalogue as plain data, each showing a way to register or a
 * special case such as a price, a closed offer or an outside provider. OFFER names the ids, and
 * the entries use them again as the base from which reading and periods compute further ids. The
 * function offer turns one flat set of facts into an offer with its training nested inside. The
 * list is built once, when the module loads, so importers share the same objects and a change to
 * one is seen by all.
 */
import { bullets, classroom, online, paragraphs, picture, step } from '../learning/curriculum/builders';
import { CATEGORY, TRAINER, TRAINING } from '../learning/curriculum/ids';
import type { Training } from '../learning/types';
import type { Offer } from './types';

/** One training for each way of registering. */
export const OFFER = {
  direct: 2001,
  approval: 2002,
  periods: 2003,
  sessions: 2004,
  periodsAndSessions: 2005,
  sessionGroups: 2006,
  prerequisites: 2007,
  paid: 2008,
  closed: 2009,
  external: 2010,
} as const;

/** An online module of text steps, as the first module of a training. */
export const reading = (trainingId: number, title: string, ...steps: string[]) =>
  online(
    trainingId * 10 + 1,
    title,
    steps.map((stepTitle, index) => step(trainingId * 100 + index + 1, 'text', stepTitle)),
  );

/**
 * Lets an entry be written flat, with the fields of the offer and of its training side by side. A
 * key such as id is given once and reaches both levels. The five picked training fields are
 * required because the function offer has no default for them. Type, description, objective and
 * trainers may be left out, since it fills them in. The nested training itself is excluded: it is
 * always built from the facts.
 */
type Facts = Omit<Offer, 'training'> &
  Pick<Training, 'title' | 'imageUrl' | 'minutes' | 'categoryIds' | 'modules'> &
  Partial<Training>;

/**
 * Spreads the facts twice, once for the offer and once for the training, so the training object
 * also carries keys such as keywords and summary. In the training the facts come after the
 * defaults and replace them: a type of 'physical' wins over 'elearning', and an empty trainer list
 * stays empty. Moving the spread to the front would make the defaults win everywhere. Without a
 * description of its own, a training shows its summary as paragraphs. The copies are shallow, so
 * the modules array is the same object on both levels.
 */
export const offer = (facts: Facts): Offer => ({
  ...facts,
  training: {
    type: 'elearning',
    description: paragraphs(facts.summary),
    objective: '',
    trainerIds: [TRAINER.amina],
    ...facts,
  },
});

/**
 * Makes three periods that start 30 days apart and end 28 days after their first day: days 0 to
 * 28, 30 to 58 and 60 to 88, so they do not overlap. For training 2003 the ids are 20030, 20031
 * and 20032. The module that reading makes for the same training has the id 20031 as well, so a
 * period id is unique among periods but not across kinds.
 */
const periods = (trainingId: number) =>
  [0, 30, 60].map((firstDay, index) => ({ id: trainingId * 10 + index, firstDay, lastDay: firstDay + 28 }));

/**
 * Ids in the entries have to fit together by hand. The function reading takes the module number
 * ending in 1, so further modules go on from there: 20041 comes from reading, 20042 and 20043 are
 * written out. The session ids of a group must match those of upcoming sessions, as
 * sessionsOfGroup drops the others; 200621 and 200631 start with the ids of the two classroom
 * modules. The offer with prerequisites names the closed one among them, which gives its details a
 * prerequisite that is not accessible. That closed offer also shows empty texts and lists.
 */
export const featuredOffers = [
  offer({
    id: OFFER.direct,
    title: 'Layering for cold weather',
    imageUrl: picture('reading-the-weather'),
    minutes: 35,
    categoryIds: [CATEGORY.products],
    summary:
      'Base, mid and shell: build an outfit that keeps a customer warm and dry, from the school run to a winter summit.',
    description: paragraphs(
      'Most people who feel cold outdoors are wet, not underdressed. This training explains how moisture moves through clothing, and what each layer has to do.',
      'You finish with <strong>three outfits for three budgets</strong> that you can recommend the same day.',
    ),
    objective: bullets(
      'Explain the job of each layer in one sentence',
      'Choose between down, fleece and synthetic fill',
      'Put together an outfit for an activity and a budget',
    ),
    modules: [
      reading(
        OFFER.direct,
        'The three layers',
        'Next to the skin',
        'Holding the warmth',
        'Keeping the weather out',
      ),
    ],
    certificate: { id: 521, name: 'Winter clothing adviser', imgUrl: picture('badge-boots') },
    trainerIds: [TRAINER.amina, TRAINER.tomas],
    keywords: ['Clothing', 'Winter', 'Hiking'],
    skills: ['Product advice', 'Cross-selling'],
    isRecommended: true,
    groupIds: [31],
    nbReviews: 27,
    hasMedia: true,
  }),
  offer({
    id: OFFER.approval,
    title: 'From adviser to team leader',
    imageUrl: picture('welcome-to-tindral'),
    minutes: 180,
    categoryIds: [CATEGORY.workingAtTindral],
    summary: 'Rotas, briefings and difficult conversations. Your store manager approves the registration.',
    objective: bullets('Plan a week that covers the busy hours', 'Run a five-minute morning briefing'),
    modules: [reading(OFFER.approval, 'Your first weeks', 'Planning the rota', 'The morning briefing')],
    keywords: ['Management'],
    skills: ['Leadership'],
    isRecommended: true,
    nbReviews: 4,
    needsApproval: true,
  }),
  offer({
    id: OFFER.periods,
    title: 'Four weeks to confident selling',
    imageUrl: picture('listening-to-customers'),
    minutes: 120,
    categoryIds: [CATEGORY.customers],
    summary:
      'One small habit a week, practised together with colleagues from other stores. A new class starts every month.',
    objective: bullets('Open a conversation without a script', 'Close a sale without pressure'),
    modules: [reading(OFFER.periods, 'Week by week', 'Greeting', 'Asking', 'Showing', 'Closing')],
    keywords: ['Sales'],
    skills: ['Active listening', 'Cross-selling'],
    groupIds: [31, 33],
    nbReviews: 6,
    periods: periods(OFFER.periods),
  }),
  offer({
    id: OFFER.sessions,
    title: 'Ski boot workshop',
    imageUrl: picture('fitting-a-boot'),
    type: 'blended',
    minutes: 300,
    categoryIds: [CATEGORY.products],
    summary:
      'Shell fitting and heat moulding at the bench, with an online follow-up once you have fitted your first customers.',
    objective: bullets('Check a shell fit', 'Heat-mould a liner safely'),
    modules: [
      reading(OFFER.sessions, 'Before the workshop', 'Flex, last and volume'),
      classroom(20042, 'At the fitting bench'),
      classroom(20043, 'Follow-up with the trainer'),
    ],
    trainerIds: [TRAINER.jonas],
    keywords: ['Footwear', 'Winter', 'Skiing'],
    skills: ['Boot fitting', 'Product advice'],
    isRecommended: true,
    nbReviews: 5,
  }),
  offer({
    id: OFFER.periodsAndSessions,
    title: 'Leading a customer hike',
    imageUrl: picture('packing-a-backpack'),
    type: 'physical',
    minutes: 420,
    categoryIds: [CATEGORY.customers, CATEGORY.safety],
    summary:
      'Plan and lead the monthly store walk: route, pace, weather and what to do when somebody turns an ankle.',
    objective: bullets('Write a route card', 'Keep a mixed group together'),
    modules: [classroom(20051, 'A day on the hill')],
    trainerIds: [TRAINER.tomas],
    keywords: ['Hiking', 'Events'],
    skills: ['Leadership', 'Risk assessment'],
    groupIds: [32],
    periods: periods(OFFER.periodsAndSessions),
  }),
  offer({
    id: OFFER.sessionGroups,
    title: 'Repairing tents and jackets',
    imageUrl: picture('tents-for-every-season'),
    type: 'physical_remote',
    minutes: 360,
    categoryIds: [CATEGORY.products],
    summary:
      'Patch, seal and replace a zip slider at the service desk. You stay with the same class for both sessions.',
    objective: bullets(
      'Decide between a repair in store and the workshop',
      'Replace a pole section and a zip slider',
    ),
    modules: [
      reading(OFFER.sessionGroups, 'Materials and tools', 'Know your fabrics'),
      classroom(20062, 'Hands-on repairs'),
      classroom(20063, 'Questions from the service desk'),
    ],
    keywords: ['Repairs', 'Camping', 'Sustainability'],
    skills: ['Repair'],
    nbReviews: 3,
    sessionGroups: [
      { id: 801, title: 'Leeds class', seats: 10, sessionIds: [200621, 200631] },
      { id: 802, title: 'Hamburg class', seats: 8, sessionIds: [200622, 200632] },
    ],
  }),
  offer({
    id: OFFER.prerequisites,
    title: 'Training other boot fitters',
    imageUrl: picture('listening-to-customers'),
    minutes: 90,
    categoryIds: [CATEGORY.workingAtTindral],
    summary: 'Pass on what you know: coach a new colleague through their first ten fittings.',
    modules: [reading(OFFER.prerequisites, 'Coaching at the bench', 'Show, watch, step back')],
    keywords: ['Footwear', 'Management'],
    skills: ['Boot fitting', 'Leadership'],
    prerequisiteIds: [TRAINING.welcome, TRAINING.fittingABoot, OFFER.closed],
  }),
  offer({
    id: OFFER.paid,
    title: 'Outdoor first aid certificate',
    imageUrl: picture('first-aid-in-the-store'),
    type: 'remote',
    minutes: 960,
    categoryIds: [CATEGORY.safety],
    summary:
      'Sixteen hours with an accredited provider, for everyone who leads activities away from the store.',
    modules: [reading(OFFER.paid, 'Far from help', 'Assessing a casualty')],
    certificate: { id: 522, name: 'Outdoor first aid', imgUrl: picture('badge-rope') },
    keywords: ['First aid'],
    skills: ['Risk assessment'],
    groupIds: [32],
    price: 180,
  }),
  offer({
    id: OFFER.closed,
    title: 'Trainer days',
    imageUrl: '',
    type: 'physical',
    minutes: 0,
    categoryIds: [CATEGORY.workingAtTindral],
    summary: '',
    description: '',
    modules: [classroom(20091, 'The yearly meeting')],
    trainerIds: [],
    keywords: [],
    skills: [],
    isClosed: true,
  }),
  offer({
    id: OFFER.external,
    title: 'Staying calm on a busy Saturday',
    imageUrl: picture('at-the-till'),
    minutes: 40,
    categoryIds: [CATEGORY.workingAtTindral],
    summary: 'Short exercises against stress that fit between two customers.',
    modules: [reading(OFFER.external, 'Take a breath', 'Two minutes between customers')],
    external: { catalogName: 'GoodHabitz', url: '{{origin}}/storage/documents/boot-fitting-guide.pdf' },
    keywords: ['Wellbeing'],
    skills: [],
    isRecommended: true,
  }),
];
