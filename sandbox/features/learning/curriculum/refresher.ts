import type { Training } from '../types';
import { bullets, classroom, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINER, TRAINING } from './ids';

/** Sequential: a file, a course package, a signature and an external course each unlock what follows. */
export const fittersRefresher: Training = {
  id: TRAINING.fittersRefresher,
  title: 'Boot fitter refresher',
  imageUrl: picture('fitting-a-boot'),
  type: 'blended',
  minutes: 240,
  categoryIds: [CATEGORY.products],
  description: paragraphs('Keeps your boot fitter certificate valid for another two years.'),
  objective: bullets('Fit a customer under the eyes of a colleague'),
  isSequential: true,
  trainerIds: [TRAINER.jonas],
  modules: [
    online(1221, 'Before the workshop', [
      step(12201, 'fileupload', 'Hand in a fitting record'),
      step(12202, 'scorm', 'Customer data at the till', 'SCORM_2004'),
    ]),
    classroom(1222, 'Fitting workshop'),
    online(1223, 'After the workshop', [
      step(12203, 'LtiProvider', 'Feedback that helps'),
      step(12204, 'text', 'Your renewed certificate'),
    ]),
  ],
};
