import { anyone, signedIn } from '../../http/access';
import { oneOf, optionalText } from '../../http/fields';
import { page } from '../../http/page';
import { route } from '../../http/router';
import { categories } from './curriculum';
import { enrolmentsOf, pathsOf, requireEnrolment } from './enrolments';
import { elementsOf, statusOf, unfinishedElementOf } from './progress';
import { categoriesOf, listItemOf, pathsHolding, referenceTo, viewDetailsOf } from './replies';
import { endOf, resultsOf } from './results';
import { stepStateEndpoints } from './stepEndpoints';

const STATUS_TYPES = ['not_started', 'in_progress', 'completed'];

const idAndName = ({ id, name }: { id: number; name: string }) => ({ id, name });

export const learningEndpoints = [
  route('GET', '/mobiles/getOnGoingtrainings', signedIn, ({ state, learner, query }) => {
    const statuses =
      query.trainingStatusType === undefined
        ? ['in_progress', 'not_started']
        : [oneOf(query, 'trainingStatusType', STATUS_TYPES)];
    const found = statuses.flatMap(status =>
      enrolmentsOf(state, learner).filter(enrolment => statusOf(enrolment) === status),
    );
    return found.slice(0, Number(optionalText(query, 'limit') ?? found.length)).map(enrolment => ({
      ...listItemOf(enrolment),
      ...(query.withTrainingPath === '1' && {
        trainingPaths: pathsHolding(learner, enrolment.training).map(idAndName),
      }),
      ...(query.withCategories === '1' && { categories: categoriesOf(enrolment.training).map(idAndName) }),
    }));
  }),
  route('GET', '/mobiles/getTrainingFiltersOptions', signedIn, ({ state, learner }) => ({
    categories: categories.filter(({ id }) =>
      enrolmentsOf(state, learner).some(({ training }) => training.categoryIds.includes(id)),
    ),
    paths: pathsOf(learner).map(idAndName),
  })),
  route('GET', '/trainings/Training/getTrainingViewDetails/:id', signedIn, ({ state, learner, param }) =>
    viewDetailsOf(state, learner, requireEnrolment(state, learner, param('id'))),
  ),
  route('GET', '/trainings/getTrainingNextElement/:id', signedIn, ({ state, learner, param }) => {
    const enrolment = requireEnrolment(state, learner, param('id'));
    const element = unfinishedElementOf(enrolment) ?? elementsOf(enrolment.training)[0];
    if (!element) return {};
    const { type, elemId, elemName, elemType } = referenceTo(element);
    return { type, idElem: elemId, elemTitle: elemName, elemType, moduleTitle: element.module.title };
  }),
  route('GET', '/trainingsubscriptions/checkIfEndedTrainingV5/:id', signedIn, ({ state, learner, param }) =>
    endOf(state, learner, requireEnrolment(state, learner, param('id'))),
  ),
  route(
    'GET',
    '/trainings/mobile/getTrainingSubscriptionResults/:id',
    signedIn,
    ({ state, company, learner, param }) => resultsOf(requireEnrolment(state, learner, param('id')), company),
  ),
  route('GET', '/partner/avalanche-awareness', anyone, () =>
    page(
      'Avalanche awareness',
      `<p>Nine avalanches in ten that bury someone are set off by the victim or their group.</p>
       <p>Before every tour, read the bulletin: the danger scale runs from 1 (low) to 5 (very high), and most
       accidents happen at level 3. Everyone in the group carries a transceiver, a probe and a shovel.</p>`,
    ),
  ),
  ...stepStateEndpoints,
];
