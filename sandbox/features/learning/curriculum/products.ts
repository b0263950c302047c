import type { Training } from '../types';
import { bullets, classroom, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINER, TRAINING } from './ids';

export const productTrainings: Training[] = [
  {
    id: TRAINING.fittingABoot,
    title: 'Fitting a boot',
    imageUrl: picture('fitting-a-boot'),
    type: 'blended',
    minutes: 45,
    categoryIds: [CATEGORY.products],
    description: paragraphs(
      'One pair of boots in three that comes back to us was simply the wrong size. Ten careful minutes on the fitting bench save the customer a ruined holiday and the store a return.',
      'You learn the <strong>Tindral five-point fit</strong> online, then practise it on real feet in a workshop.',
    ),
    objective: bullets(
      'Measure length, width and volume of both feet',
      'Choose a last that suits the foot and the terrain',
      'Cure heel lift and pressure points with lacing and insoles',
    ),
    trainerIds: [TRAINER.jonas, TRAINER.tomas],
    rankingType: 'steps_score',
    nbSkills: 3,
    modules: [
      online(1011, 'Know the foot', [
        step(10101, 'text', 'Why fit matters more than brand'),
        step(10102, 'video', 'The five-point fit, start to finish', 'upload'),
        step(10103, 'document', 'The boot fitting guide', 'upload'),
      ]),
      online(1012, 'On the fitting bench', [
        step(10104, 'text', 'Lacing away heel lift'),
        step(10105, 'quiz', 'Check your fitting knowledge'),
      ]),
      classroom(1013, 'Boot fitting workshop'),
    ],
  },
  {
    id: TRAINING.ropeAndHarness,
    title: 'Rope and harness, level 2',
    imageUrl: picture('rope-and-harness'),
    type: 'physical',
    minutes: 240,
    categoryIds: [CATEGORY.products, CATEGORY.safety],
    description: paragraphs(
      'Climbers trust their lives to what we sell. These sessions at the wall prepare you to advise on lead climbing gear and to tell a customer when a rope has to be retired.',
      'Bring sports clothes. All equipment is provided.',
    ),
    objective: bullets(
      'Inspect ropes, slings and harnesses for wear',
      'Match a belay device to a rope diameter',
      'Size a harness with a hang test',
    ),
    trainerIds: [TRAINER.jonas],
    certificate: { id: 504, name: 'Rope and harness, level 2', imgUrl: picture('badge-rope') },
    rankingType: 'subscription_progress',
    nbSkills: 2,
    modules: [
      classroom(1031, 'Inspecting gear'),
      classroom(1032, 'A day at the climbing wall'),
      classroom(1033, 'Assessment on real rock'),
    ],
  },
  {
    id: TRAINING.tents,
    title: 'Tents for every season',
    imageUrl: picture('tents-for-every-season'),
    type: 'elearning',
    minutes: 25,
    categoryIds: [CATEGORY.products],
    description: paragraphs(
      'Tunnel, dome or geodesic? A festival weekend and a winter ridge ask for very different shelters. Read the basics, then test yourself as often as you like.',
    ),
    objective: bullets(
      'Explain season ratings and hydrostatic head in plain words',
      'Recommend a tent for a trip, a group and a budget',
    ),
    trainerIds: [TRAINER.amina],
    rankingType: 'steps_score',
    modules: [
      online(1041, 'Shapes, poles and fabrics', [
        step(10401, 'text', 'Tunnel, dome or geodesic'),
        step(10402, 'quiz', 'Warm-up: parts of a tent'),
        step(10403, 'quiz', 'Fabrics and coatings'),
      ]),
      online(1042, 'Test yourself', [
        step(10404, 'quiz', 'The big tent quiz'),
        step(10405, 'quiz', 'Against the clock: pitching'),
        step(10406, 'quiz', 'One attempt: the winter range'),
        step(10407, 'randomquiz', 'Questions from the shop floor'),
        step(10408, 'survey', 'Which tents do your customers ask for?'),
      ]),
    ],
  },
  {
    id: TRAINING.readyForTheTrail,
    title: 'Ready for the trail',
    imageUrl: picture('packing-a-backpack'),
    type: 'elearning',
    minutes: 15,
    categoryIds: [CATEGORY.products],
    description: paragraphs(
      'A well-packed bag feels three kilos lighter, and boots that fit make the day. In a quarter of an hour you learn to send a customer off with both.',
    ),
    objective: bullets(
      'Pack a backpack with the heavy items close to the spine, and adjust its straps',
      'Find boots that fit in three steps',
    ),
    trainerIds: [TRAINER.tomas],
    certificate: { id: 505, name: 'Ready for the trail', imgUrl: picture('badge-boots') },
    rankingType: 'subscription_progress',
    modules: [
      online(1081, 'Pack and boots', [
        step(10801, 'text', 'What goes where in a backpack'),
        step(10802, 'video', 'Fitting a boot in three steps', 'upload'),
      ]),
      online(1082, 'On the shop floor', [
        step(10803, 'document', 'The boot fitting guide', 'upload'),
        step(10804, 'text', 'Adjusting the straps'),
      ]),
    ],
  },
  {
    id: TRAINING.readingTheWeather,
    title: 'Reading the weather',
    imageUrl: picture('reading-the-weather'),
    type: 'remote',
    minutes: 90,
    categoryIds: [CATEGORY.products],
    description: paragraphs(
      'Customers ask what to wear; the answer starts with the forecast. Learn to read clouds and mountain forecasts, and meet a mountain guide online.',
      'The last module opens three days after you join, so that you have time to watch the sky.',
    ),
    objective: bullets(
      'Read a mountain forecast, including wind chill and freezing level',
      'Turn a forecast into advice on layers',
    ),
    trainerIds: [TRAINER.amina, TRAINER.jonas],
    rankingType: 'subscription_progress',
    modules: [
      online(1091, 'Clouds and forecasts', [
        step(10901, 'text', 'What the clouds tell you'),
        step(10902, 'iframe', 'The mountain forecast'),
        step(10903, 'h5p', 'Cloud flash cards'),
        step(10904, 'LtiProvider', 'Wind chill lab'),
      ]),
      classroom(1092, 'Ask a mountain guide'),
      {
        ...online(1093, 'Three days later', [
          step(10905, 'text', 'Your weather diary'),
          step(10906, 'quiz', 'Forecast or folklore?'),
        ]),
        opensAfterDays: 3,
      },
    ],
  },
  {
    id: TRAINING.bootFitterExam,
    title: 'Certified boot fitter',
    imageUrl: picture('fitting-a-boot'),
    type: 'elearning',
    minutes: 60,
    categoryIds: [CATEGORY.products],
    description: paragraphs(
      'Certified fitters wear the green badge and may heat-mould insoles. Sit the two exams and hand in a fitting record; a trainer marks your work within a week.',
    ),
    objective: bullets('Show that you can run a fitting on your own', 'Explain your advice to a customer'),
    trainerIds: [TRAINER.jonas],
    certificate: { id: 506, name: 'Certified boot fitter', imgUrl: picture('badge-boots') },
    rankingType: 'steps_score',
    nbSkills: 3,
    modules: [
      online(1131, 'The exams', [
        step(11301, 'text', 'How the certification works'),
        step(11302, 'exam', 'Theory exam'),
        step(11303, 'exam', 'Practical exam: show us a fitting'),
      ]),
      online(1132, 'Your portfolio', [step(11304, 'fileupload', 'Hand in a fitting record')]),
    ],
  },
  {
    id: TRAINING.nextSeason,
    title: 'Next season’s collection',
    imageUrl: picture('tents-for-every-season'),
    type: 'elearning',
    minutes: 20,
    categoryIds: [CATEGORY.products],
    description: paragraphs('A first look at the new range, two weeks before it reaches the stores.'),
    objective: bullets('Name what is new and what it replaces'),
    accessDays: [14, 90],
    modules: [online(1161, 'What is new', [step(11601, 'text', 'The range at a glance')])],
  },
];
