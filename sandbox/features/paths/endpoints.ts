import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { oneOf, optionalText, text } from '../../http/fields';
import { cursorPage } from '../../http/paging';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { sum } from '../../numbers';
import type { State } from '../../state';
import { pathsOf } from '../learning/enrolments';
import { averageOf, progressOf, scoreOf, statusOf } from '../learning/progress';
import { audienceOf } from '../learning/replies';
import { enrolmentsInPath } from '../learning/results';
import type { Enrolment } from '../learning/types';

/** In the order of "orderByProgress". */
const STATUSES = ['ongoing', 'notstarted', 'finished'];
const TYPES = ['physical', 'elearning', 'blended', 'remote', 'physical_remote'];

const pathStatusOf = (enrolments: Enrolment[]) => {
  const statuses = enrolments.map(statusOf);
  if (statuses.every(status => status === 'completed')) return 'finished';
  return statuses.every(status => status === 'not_started') ? 'notstarted' : 'ongoing';
};

const pathTypeOf = (enrolments: Enrolment[]) => {
  const types = new Set(enrolments.map(({ training }) => training.type));
  if (types.size === 1) return [...types][0];
  return types.has('elearning') || types.has('blended') ? 'blended' : 'physical_remote';
};

const trainingOf = (enrolment: Enrolment) => {
  const { training } = enrolment;
  return {
    trainingId: training.id,
    trainingTitle: training.title,
    type: training.type,
    imageUrl: training.imageUrl,
    trainingDuration: training.minutes,
    trainingsubscriptionProgress: progressOf(enrolment),
    blocked: Number(training.isBlocked ?? false),
    ...audienceOf(training),
  };
};

const pathRepliesOf = (state: State, learner: Learner) =>
  pathsOf(learner).map(path => {
    const enrolments = enrolmentsInPath(state, learner, path);
    return {
      id: path.id,
      name: path.name,
      imageUrl: path.imageUrl,
      type: pathTypeOf(enrolments),
      status: pathStatusOf(enrolments),
      progress: Math.floor(sum(enrolments.map(progressOf)) / enrolments.length),
      score: averageOf(enrolments.map(scoreOf)),
      totaltime: Math.round(sum(enrolments.map(({ seconds }) => seconds)) / 60),
      pathtrainingDuration: sum(enrolments.map(({ training }) => training.minutes)),
      trainings: enrolments.map(trainingOf),
      ...audienceOf(path),
    };
  });

export const pathsEndpoints = [
  route('GET', '/paths/getMyPathtrainingsCursorPagination', signedIn, ({ state, learner, query }) => {
    const status = oneOf(query, 'progress', STATUSES);
    const type = query.type === undefined ? undefined : oneOf(query, 'type', TYPES);
    const search = optionalText(query, 'search')?.trim().toLowerCase() ?? '';
    const found = pathRepliesOf(state, learner).filter(
      path =>
        path.status === status && (!type || path.type === type) && path.name.toLowerCase().includes(search),
    );
    return cursorPage(query, found, path => path);
  }),
  route('GET', '/paths/getMyPathtrainings', signedIn, ({ state, learner, query }) => {
    oneOf(query, 'page', ['1']);
    const limit = Number(text(query, 'limit'));
    if (!(limit > 0)) throw malformed('Field "limit" must be a positive number');
    const pathId = optionalText(query, 'pathId');
    const found = pathRepliesOf(state, learner).filter(({ id }) => !pathId || String(id) === pathId);
    if (query.orderByProgress === 'true') {
      found.sort((a, b) => STATUSES.indexOf(a.status) - STATUSES.indexOf(b.status));
    }
    return { pathtrainings: Object.fromEntries(found.slice(0, limit).map(path => [path.id, path])) };
  }),
];
