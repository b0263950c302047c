import type { Training } from '../types';
import { bullets, classroom, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINER, TRAINING } from './ids';

export const safetyTrainings: Training[] = [
  {
    id: TRAINING.firstAid,
    title: 'First aid in the store',
    imageUrl: picture('first-aid-in-the-store'),
    type: 'physical_remote',
    minutes: 420,
    categoryIds: [CATEGORY.safety],
    description: paragraphs(
      'Every shift needs a first aider. Two classes with a paramedic and an online follow-up prepare you for the first ten minutes of an emergency.',
      'Your attendance is recorded: please sign the sheet in the app for each half day.',
    ),
    objective: bullets(
      'Assess a casualty and call for help',
      'Give CPR and use the store’s defibrillator',
      'Treat cuts, burns and sprains',
    ),
    trainerIds: [TRAINER.tomas, TRAINER.amina],
    certificate: { id: 507, name: 'First aider', imgUrl: picture('group-first-aid') },
    rankingType: 'subscription_progress',
    modules: [
      classroom(1051, 'The first ten minutes'),
      classroom(1052, 'CPR and the defibrillator'),
      classroom(1053, 'Follow-up with the paramedic'),
    ],
  },
  {
    id: TRAINING.fireSafety,
    title: 'Fire safety',
    imageUrl: picture('fire-safety'),
    type: 'elearning',
    minutes: 20,
    categoryIds: [CATEGORY.safety],
    description: paragraphs(
      'We stock gas cartridges, fuel and a lot of nylon. Know the exits, the extinguishers and your part in an evacuation. This training is renewed every year.',
    ),
    objective: bullets('Lead customers to the assembly point', 'Choose the right extinguisher'),
    isSequential: true,
    trainerIds: [TRAINER.tomas],
    certificate: { id: 502, name: 'Fire safety', imgUrl: picture('fire-safety') },
    rankingType: 'steps_score',
    modules: [
      online(1061, 'When the alarm sounds', [
        step(10601, 'text', 'Raise the alarm, clear the floor'),
        step(10602, 'document', 'Store plan with exits', 'upload'),
        step(10603, 'quiz', 'Which extinguisher?'),
      ]),
    ],
  },
  {
    id: TRAINING.safeWithData,
    title: 'Safe with data',
    imageUrl: picture('safe-with-data'),
    type: 'elearning',
    minutes: 20,
    categoryIds: [CATEGORY.workingAtTindral],
    description: paragraphs(
      'Club members give us their address, their sizes and their travel plans. These short interactive courses show how to keep all of it safe.',
    ),
    objective: bullets('Spot a phishing message', 'Collect only the data that a sale needs'),
    trainerIds: [TRAINER.jonas],
    rankingType: 'steps_score',
    modules: [
      online(1101, 'The essentials', [
        step(11001, 'scorm', 'Passwords and phishing', 'SCORM_12'),
        step(11002, 'scorm', 'Customer data at the till', 'SCORM_2004'),
      ]),
      online(1102, 'Going further', [
        step(11003, 'scorm', 'Reporting a data breach', 'AICC'),
        step(11004, 'scorm', 'Working safely on the move', 'TINCAN'),
      ]),
    ],
  },
  {
    id: TRAINING.avalancheAwareness,
    title: 'Avalanche awareness',
    imageUrl: picture('reading-the-weather'),
    type: 'elearning',
    minutes: 50,
    categoryIds: [CATEGORY.safety],
    description: paragraphs('A course by our partner Summit School for everyone who sells ski touring gear.'),
    objective: bullets('Explain the danger scale', 'Demonstrate transceiver, probe and shovel'),
    external: { catalogName: 'Summit School', url: '{{origin}}/partner/avalanche-awareness' },
    modules: [],
  },
];
