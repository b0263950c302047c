import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { type Fields, oneOf, record, records, text } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { sum } from '../../numbers';
import { featureState, type State } from '../../state';
import { type Evaluation, type EvaluationQuestion, evaluations } from './data';

interface Invitation {
  evaluation: Evaluation;
  learnerId: number;
  /** By question id. Missing until the learner has answered. */
  answers?: Map<number, string>;
}

/** Every evaluation assigned to a learner. */
const invitations = featureState((state): Invitation[] =>
  state.learners.flatMap(({ id, statistics }) =>
    evaluations.slice(0, statistics.nbPendingEvaluations).map(evaluation => ({ evaluation, learnerId: id })),
  ),
);

const invitationsOf = (state: State, learner: Learner) =>
  invitations(state).filter(({ learnerId }) => learnerId === learner.id);

const requireInvitation = (state: State, learner: Learner, id: string) => {
  const invitation = invitationsOf(state, learner).find(({ evaluation }) => evaluation.id === Number(id));
  if (!invitation) throw new Refusal(`The learner has no evaluation ${id}`, { status: 403 });
  return invitation;
};

const RATINGS = Array.from({ length: 11 }, (_, stars) => String(stars));

const readAnswer = (question: EvaluationQuestion, posted: Fields | undefined) => {
  if (!posted || text(posted, 'id') !== String(question.id) || text(posted, 'type') !== question.type)
    throw malformed(`Expected the answer to the ${question.type} question ${question.id}`);
  if (question.type === 'evaluation') return oneOf(posted, 'answer', RATINGS);
  if (question.type === 'survey')
    return oneOf(posted, 'answer', ['', ...question.choices.map(({ id }) => String(id))]);
  return text(posted, 'answer');
};

const readAnswers = ({ questions }: Evaluation, fields: Fields) => {
  const posted = records(record(fields, 'data'), 'answers');
  if (posted.length !== questions.length) throw malformed(`Expected ${questions.length} answers`);
  return new Map(
    questions.map((question, index) => {
      const answer = readAnswer(question, posted[index]);
      const blank = question.type === 'evaluation' ? '0' : '';
      if (question.isMandatory && answer === blank) throw malformed(`Question ${question.id} is mandatory`);
      return [question.id, answer];
    }),
  );
};

const resultsOf = (state: State, question: EvaluationQuestion, userAnswer: string | undefined) => {
  const votesFor = (value: number) =>
    invitations(state).filter(({ answers }) => answers?.get(question.id) === String(value)).length;
  if (question.type === 'openchoice') return { userAnswer };
  if (question.type === 'survey') {
    const choices = question.choices.map(({ id, answer, earlierVotes }) => ({
      id,
      answer,
      count: earlierVotes + votesFor(id),
    }));
    const count = sum(choices.map(choice => choice.count));
    return { count, answers: choices.map(choice => ({ ...choice, percent: (100 * choice.count) / count })) };
  }
  const counts = question.earlierVotes.map((votes, index) => votes + votesFor(index + 1));
  const count = sum(counts);
  const figures = counts.flatMap((votes, index) => [
    [`eval${index + 1}`, votes],
    [`percent${index + 1}`, (100 * votes) / count],
  ]);
  const average = sum(counts.map((votes, index) => votes * (index + 1))) / count;
  return { count, average, ...Object.fromEntries(figures) };
};

const questionJson = (question: EvaluationQuestion) => ({
  id: question.id,
  type: question.type,
  question: `<p>${question.question}</p>`,
  isMandatory: question.isMandatory ?? false,
  ...(question.type === 'survey' && { answers: question.choices.map(({ id, answer }) => ({ id, answer })) }),
});

export const evaluationsEndpoints = [
  route('GET', '/trainingevaluations/getOnHoldEvaluations', signedIn, ({ state, learner }) =>
    invitationsOf(state, learner)
      .filter(({ answers }) => !answers)
      .map(({ evaluation }) => ({
        trainingevaluationId: evaluation.id,
        evaluationDate: evaluation.date,
        evaluationName: evaluation.name,
        trainingTitle: evaluation.trainingTitle,
        trainingevaluationType: evaluation.type,
      })),
  ),

  route('GET', '/trainingevaluations/getEvaluation/:id', signedIn, ({ state, learner, param }) => {
    const { evaluation, answers } = requireInvitation(state, learner, param('id'));
    return {
      name: evaluation.name,
      trainingTitle: evaluation.trainingTitle,
      corrected: Boolean(answers),
      questions: evaluation.questions.map(question => ({
        ...questionJson(question),
        ...(answers && resultsOf(state, question, answers.get(question.id))),
      })),
    };
  }),

  route(
    'POST',
    '/usertrainingevaluations/postUserAnswers/:id',
    signedIn,
    ({ state, learner, param, body }) => {
      const invitation = requireInvitation(state, learner, param('id'));
      if (invitation.answers) return 'already_exist';
      invitation.answers = readAnswers(invitation.evaluation, body.fields);
      learner.statistics.nbPendingEvaluations -= 1;
      return 'ok';
    },
  ),

  route('POST', '/trainingevaluations/removeForcedEvaluation', signedIn, ({ state, learner, body }) => {
    const { answers } = requireInvitation(state, learner, text(body.fields, 'trainingEvaluationId'));
    if (!answers) throw malformed('The evaluation has not been answered');
    return { success: true };
  }),
];
