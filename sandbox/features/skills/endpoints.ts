import { serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { type Fields, oneOf } from '../../http/fields';
import { cursorPage } from '../../http/paging';
import { Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import type { State } from '../../state';
import { requireEnrolment } from '../learning/enrolments';
import { type Assessment, skillsOf } from './data';

const inOrder = <Item>(query: Fields, newestFirst: Item[]) => {
  oneOf(query, 'sort', ['createddate']);
  return oneOf(query, 'order', ['asc', 'desc']) === 'asc' ? [...newestFirst].reverse() : newestFirst;
};

const toJson = (state: State, { id, assessorId, time, criteria, comment }: Assessment) => {
  const assessor = state.learners.find(learner => learner.id === assessorId);
  return {
    id: String(id),
    comment,
    createddate: serverDate(time),
    criteriaTitle: criteria,
    assessorFirstName: assessor?.firstname,
    assessorLastName: assessor?.lastname,
    assessorDisplayName: assessor && nameOf(assessor),
    assessorImgUrl: assessor?.imgUrl,
    assessorImgUrlTablet: assessor?.imgUrl,
  };
};

export const skillsEndpoints = [
  route('GET', '/skills/mobile/getSkillsByTraining/:id', signedIn, ({ state, learner, query, param }) => {
    const { training } = requireEnrolment(state, learner, param('id'));
    return cursorPage(query, inOrder(query, skillsOf(training)), ({ id, title, assessments }) => ({
      id: String(id),
      title,
      description: `Assessed on the shop floor as part of "${training.title}".`,
      nbAssessments: assessments.length,
      lastAssessment: assessments[0] && toJson(state, assessments[0]),
    }));
  }),
  route(
    'GET',
    '/skills/mobile/getAssessmentsByTrainingAndSkill/:id/:skillId',
    signedIn,
    ({ state, learner, query, param }) => {
      const { training } = requireEnrolment(state, learner, param('id'));
      const skill = skillsOf(training).find(({ id }) => String(id) === param('skillId'));
      if (!skill) throw new Refusal('There is no such skill', { status: 404 });
      return cursorPage(query, inOrder(query, skill.assessments), assessment => toJson(state, assessment));
    },
  ),
];
