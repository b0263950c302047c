import type { Training } from '../types';
import { bullets, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINER, TRAINING } from './ids';

export const customerTrainings: Training[] = [
  {
    id: TRAINING.listeningToCustomers,
    title: 'Listening to customers who do not know yet what they need',
    imageUrl: picture('listening-to-customers'),
    type: 'elearning',
    minutes: 30,
    categoryIds: [CATEGORY.customers],
    description: paragraphs(
      '“I just need a jacket” can mean a dog walk or a glacier. Good advice starts with the trip, not with the product.',
      'Take the steps in order: each builds on the one before.',
    ),
    objective: bullets(
      'Open a conversation with a question that cannot be answered with no',
      'Sum up a need in the customer’s own words',
      'Offer two good choices instead of ten',
    ),
    isSequential: true,
    trainerIds: [TRAINER.amina],
    rankingType: 'subscription_progress',
    nbSkills: 2,
    modules: [
      online(1021, 'Ask first', [
        step(10201, 'text', 'Where are you off to?'),
        step(10202, 'text', 'Open and closed questions'),
        step(10203, 'quiz', 'Pick the better question'),
      ]),
      online(1022, 'Then advise', [
        step(10204, 'webcast', 'Listen in: a conversation on the shop floor'),
        step(10205, 'text', 'Two good choices'),
        step(10206, 'survey', 'How do you start a conversation?'),
      ]),
    ],
  },
  {
    id: TRAINING.returnsAndRepairs,
    title: 'Returns, repairs and complaints',
    imageUrl: picture('at-the-till'),
    type: 'elearning',
    minutes: 40,
    categoryIds: [CATEGORY.customers],
    description: paragraphs(
      'A complaint that is handled well makes a more loyal customer than a sale that went smoothly. Learn what we repair, what we replace and how to say no kindly.',
    ),
    objective: bullets('Tell a fault from wear and tear', 'Answer a complaint in writing'),
    trainerIds: [TRAINER.tomas],
    rankingType: 'steps_score',
    modules: [
      online(1141, 'Our repair promise', [
        step(11401, 'text', 'Repair before replace'),
        step(11402, 'exam', 'Answer a complaint'),
      ]),
    ],
  },
  {
    id: TRAINING.summerSale,
    title: 'Last summer’s sale',
    imageUrl: picture('behind-the-store'),
    type: 'elearning',
    minutes: 10,
    categoryIds: [CATEGORY.customers],
    description: paragraphs('Prices, exclusions and answers to the usual questions during the sale.'),
    objective: bullets('Explain which discounts can be combined'),
    accessDays: [-180, -120],
    modules: [online(1171, 'The sale', [step(11701, 'text', 'What is reduced and what is not')])],
  },
];
