import { signedIn } from '../../http/access';
import { route } from '../../http/router';

const pendingEvaluations = [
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

export const evaluationsEndpoints = [
  route('GET', '/trainingevaluations/getOnHoldEvaluations', signedIn, ({ learner }) =>
    pendingEvaluations.slice(0, learner.statistics.nbPendingEvaluations),
  ),
];
