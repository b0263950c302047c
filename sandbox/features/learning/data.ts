const paths = [
  { id: 61, name: 'Your first season' },
  { id: 62, name: 'Climbing specialist' },
];

const categories = [
  { id: 71, name: 'Products' },
  { id: 72, name: 'Customers' },
  { id: 73, name: 'Safety' },
  { id: 74, name: 'Working at Tindral' },
];

type Facts = [
  id: number,
  title: string,
  picture: string,
  type: 'blended' | 'elearning' | 'physical' | 'remote' | 'physical_remote',
  minutes: number,
  progress: number,
  categoryId: number,
  pathId?: number,
];

const facts: Facts[] = [
  [101, 'Fitting a boot', 'fitting-a-boot', 'blended', 45, 60, 71, 61],
  [
    102,
    'Listening to customers who do not know yet what they need',
    'listening-to-customers',
    'elearning',
    30,
    25,
    72,
    61,
  ],
  [103, 'Rope and harness, level 2', 'rope-and-harness', 'physical', 240, 10, 71, 62],
  [104, 'Tents for every season', 'tents-for-every-season', 'elearning', 25, 80, 71],
  [105, 'First aid in the store', 'first-aid-in-the-store', 'physical_remote', 420, 50, 73],
  [106, 'Fire safety', 'fire-safety', 'elearning', 20, 100, 73, 61],
  [107, 'At the till: cards, vouchers and returns', 'at-the-till', 'elearning', 35, 100, 74, 61],
  [108, 'Packing a backpack', 'packing-a-backpack', 'elearning', 15, 0, 71],
  [109, 'Reading the weather', 'reading-the-weather', 'remote', 90, 0, 71, 62],
  [110, 'Safe with data', 'safe-with-data', 'elearning', 20, 0, 74],
  [111, 'Welcome to Tindral', 'welcome-to-tindral', 'elearning', 12, 100, 74, 61],
  [112, 'Behind the store: deliveries and stock', 'behind-the-store', 'blended', 60, 100, 74],
];

/** The trainings that Tindral's learners are registered to. */
export const trainings = facts.map(([id, title, picture, type, minutes, progress, categoryId, pathId]) => ({
  trainingId: id,
  trainingTitle: title,
  trainingDuration: minutes,
  trainingImgUrl: `{{origin}}/storage/pictures/${picture}.jpg`,
  trainingNbRegisteredUsers: 12 + ((id * 37) % 180),
  trainingProgress: progress,
  trainingPaths: paths.filter(path => path.id === pathId),
  categories: categories.filter(category => category.id === categoryId),
  nbComments: (id * 5) % 14,
  type,
  isBlocked: false,
  trainingCatalogname: '',
}));

export const pendingEvaluations = [
  {
    trainingevaluationId: 401,
    evaluationDate: '2026-11-20 09:00:00',
    evaluationName: 'How was the first aid course?',
    trainingTitle: 'First aid in the store',
    trainingevaluationType: 'hot',
  },
  {
    trainingevaluationId: 402,
    evaluationDate: '2026-09-01 09:00:00',
    evaluationName: 'Three months later: what stayed with you?',
    trainingTitle: 'Behind the store: deliveries and stock',
    trainingevaluationType: 'cold',
  },
];
