import { richText } from '../../data/richText';
import { signedIn } from '../../http/access';
import { oneOf, optionalText } from '../../http/fields';
import { route } from '../../http/router';
import { pendingEvaluations, trainings } from './data';

const STATUS_TYPES = ['not_started', 'in_progress', 'completed'];

const statusTypeOf = (progress: number) => {
  if (progress === 0) return 'not_started';
  return progress === 100 ? 'completed' : 'in_progress';
};

export const learningEndpoints = [
  route('GET', '/mobiles/getOnGoingtrainings', signedIn, ({ company, query }) => {
    const asked =
      query.trainingStatusType === undefined ? null : oneOf(query, 'trainingStatusType', STATUS_TYPES);
    const found = trainings.filter(({ trainingProgress }) => {
      const statusType = statusTypeOf(trainingProgress);
      return asked === null ? statusType !== 'completed' : statusType === asked;
    });
    const limit = Number(optionalText(query, 'limit') ?? found.length);
    return company.subdomain === 'tindral' ? found.slice(0, limit) : [];
  }),
  route('GET', '/trainingevaluations/getOnHoldEvaluations', signedIn, ({ learner }) =>
    pendingEvaluations.slice(0, learner.statistics.nbPendingEvaluations),
  ),
  route('GET', '/step_text/:id', signedIn, ({ param }) => ({ id: Number(param('id')), content: richText })),
];
