import type { Training } from '../types';
import { bullets, classroom, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINER, TRAINING } from './ids';

export const workplaceTrainings: Training[] = [
  {
    id: TRAINING.atTheTill,
    title: 'At the till: cards, vouchers and returns',
    imageUrl: picture('at-the-till'),
    type: 'elearning',
    minutes: 35,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs(
      'The till is the last thing a customer remembers. Follow a sale, a split payment and a return on screen before your first Saturday.',
    ),
    objective: bullets('Take any mix of card, cash and voucher', 'Refund with and without a receipt'),
    trainerIds: [TRAINER.amina],
    rankingType: 'steps_score',
    modules: [
      online(1071, 'Selling and refunding', [
        step(10701, 'screencast', 'A sale from scan to receipt'),
        step(10702, 'screencast_omatic', 'Vouchers and split payments'),
        step(10703, 'text', 'Returns without a receipt'),
        step(10704, 'exam', 'Till licence'),
      ]),
    ],
  },
  {
    id: TRAINING.welcome,
    title: 'Welcome to Tindral',
    imageUrl: picture('welcome-to-tindral'),
    type: 'elearning',
    minutes: 12,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs(
      'From one repair workshop to forty stores: who we are, what we promise our customers and whom to ask in your first week.',
    ),
    objective: bullets('Tell our story in two sentences', 'Find your way around the store'),
    trainerIds: [TRAINER.jonas, TRAINER.amina, TRAINER.tomas],
    modules: [
      online(1111, 'Your first week', [
        step(11101, 'text', 'Our story'),
        step(11102, 'webcast', 'The season opening, recorded'),
        step(11103, 'survey', 'How was your first week?'),
      ]),
    ],
  },
  {
    id: TRAINING.behindTheStore,
    title: 'Behind the store: deliveries and stock',
    imageUrl: picture('behind-the-store'),
    type: 'blended',
    minutes: 60,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs(
      'What the system says is on the shelf has to be on the shelf. Follow a pallet from the lorry to the shop floor, then tour the stockroom.',
    ),
    objective: bullets('Check a delivery against its note', 'Lift and stack without hurting your back'),
    trainerIds: [TRAINER.tomas],
    rankingType: 'subscription_progress',
    modules: [
      online(1121, 'From lorry to shelf', [
        step(11201, 'text', 'Checking a delivery'),
        step(11202, 'fileupload', 'Hand in a stock count'),
      ]),
      classroom(1122, 'Stockroom tour'),
    ],
  },
  {
    id: TRAINING.leadingAShift,
    title: 'Leading a shift',
    imageUrl: picture('welcome-to-tindral'),
    type: 'elearning',
    minutes: 75,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs('For future key holders. Your store manager unlocks this training.'),
    objective: bullets('Open and close the store', 'Run the morning briefing'),
    isBlocked: true,
    modules: [online(1181, 'Holding the keys', [step(11801, 'text', 'Opening and closing')])],
  },
  {
    id: TRAINING.storeLibrary,
    title: 'The store library',
    imageUrl: picture('behind-the-store'),
    type: 'elearning',
    minutes: 55,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs(
      'Guides, plans and recordings that you will want to look up again. Download them: the stockroom has no signal.',
    ),
    objective: bullets('Know where to find the answer when a customer is waiting'),
    trainerIds: [TRAINER.jonas],
    modules: [
      online(1191, 'Documents', [
        step(11901, 'document', 'Boot fitting guide (PDF)', 'upload'),
        step(11902, 'document', 'Boot fitting guide (editable)', 'upload'),
        step(11903, 'document', 'Store plan', 'upload'),
        step(11904, 'document', 'Audio guide: listening to customers', 'upload'),
        step(11905, 'document', 'Film: fitting a boot', 'upload'),
        step(11906, 'document', 'Size charts', 'embed'),
        step(11907, 'document', 'Boot fitting guide, next edition', 'upload'),
      ]),
      online(1192, 'Recordings', [
        step(11908, 'video', 'Fitting a boot in high definition', 'upload'),
        step(11909, 'video', 'From our video channel: caring for leather', 'embed'),
        step(11910, 'webcast', 'Team briefing'),
        step(11911, 'webcast', 'Podcast: listening to customers'),
        step(11912, 'screencast', 'Till walkthrough'),
        step(11913, 'screencast_omatic', 'Looking up stock in another store'),
      ]),
      online(1193, 'From the archive', [
        step(11914, 'ubicast', 'Lecture: the history of the rucksack'),
        step(11915, 'quiz_varnel', 'The anniversary quiz'),
      ]),
    ],
  },
  {
    id: TRAINING.givingFeedback,
    title: 'Giving feedback to a colleague',
    imageUrl: picture('listening-to-customers'),
    type: 'elearning',
    minutes: 30,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs('Say what you saw, what it caused and what you would like instead.'),
    objective: bullets('Give feedback that a colleague can act on'),
    external: { catalogName: 'GoodHabitz', url: '' },
    modules: [online(1211, 'The course', [step(12101, 'LtiProvider', 'Feedback that helps')])],
  },
];
