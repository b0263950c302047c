import { randomUUID } from 'node:crypto';

import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { type Fields, oneOf } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import type { State } from '../../state';
import { recordResult, requireStep } from '../learning/enrolments';
import type { Step, StepKind } from '../learning/types';
import {
  allQuestionsOf,
  type AskedQuestion,
  type Attempt,
  attemptsAt,
  DEFAULT_MINIMUM_SCORE,
  drawQuestions,
  lastAttemptOf,
  markPost,
  resultOfAttempt,
} from './attempts';
import { questionnaireOf } from './content';

type Request = { state: State; learner: Learner; param: (name: 'id') => string };

const findStep = ({ state, learner, param }: Request, kinds: StepKind[]) => {
  const { step, result } = requireStep(state, learner, param('id'));
  if (!kinds.includes(step.kind)) throw malformed(`Step ${step.id} is a ${step.kind} step`, 404);
  return { step, attempt: lastAttemptOf(state, learner, step, result) };
};

const maxAttemptsOf = (step: Step) =>
  step.kind === 'exam' || step.kind === 'survey' ? 1 : (questionnaireOf(step).maxAttempts ?? null);

const correctionOf = (state: State, step: Step, question: AskedQuestion, attempt: Attempt) => {
  const { credit, fields } = attempt.answers.get(question.id) ?? {};
  const votes = [...attemptsAt(state, step).values()].flatMap(
    ({ answers }) => answers.get(question.id)?.vote ?? [],
  );
  return {
    ...fields,
    ...question.summarize?.(votes),
    explication: question.explanation ? `<p>${question.explanation}</p>` : '',
    error: typeof credit === 'number' && credit < 0.5,
  };
};

/** As in a file store, the address of a picture changes with each request. */
const signPictures = (fields: object): object =>
  JSON.parse(JSON.stringify(fields).replaceAll('.jpg"', `.jpg?signature=${randomUUID()}"`));

const contentOf = (request: Request, kinds: StepKind[], withCorrection: boolean) => {
  const { state } = request;
  const { step, attempt } = findStep(request, kinds);
  const { minutes = null, minimumScore = DEFAULT_MINIMUM_SCORE, hidesCorrection } = questionnaireOf(step);
  const corrected = withCorrection ? attempt : undefined;
  const result = corrected && resultOfAttempt(step, corrected);
  const limited = maxAttemptsOf(step);
  const questions = corrected
    ? allQuestionsOf(step).filter(({ id }) => corrected.answers.has(id))
    : drawQuestions(state, step);
  return {
    id: step.id,
    correction: Boolean(corrected),
    showcorrection: Number(!hidesCorrection),
    limited,
    remainingTest: limited && limited - (attempt?.number ?? 0),
    timer: minutes,
    minimumscore: minimumScore,
    ...(result && {
      timespent: corrected.seconds,
      success: result.state === 'success',
      result: result.score,
    }),
    questions: questions.map((question, index) => ({
      questionId: question.id + 50_000_000,
      questionanswerId: question.id,
      idStep: step.id,
      position: index + 1,
      questionType: question.type,
      question: `<p>${question.text}</p>`,
      questionanswerMandatory: Number(question.isMandatory ?? false),
      ...signPictures(question.fields),
      ...(corrected && correctionOf(state, step, question, corrected)),
    })),
  };
};

const wantsCorrection = (query: Fields) => oneOf(query, 'correction', ['true', 'false']) === 'true';

const validate =
  (...kinds: StepKind[]) =>
  (request: Request & { body: { fields: Fields } }) => {
    const { state, learner, body } = request;
    const { step, attempt: previous } = findStep(request, kinds);
    const number = (previous?.number ?? 0) + 1;
    if (number > (maxAttemptsOf(step) ?? Infinity)) throw new Refusal('No attempt is left', { status: 403 });

    const attempt = { number, ...markPost(state, learner, step, body.fields) };
    const result = resultOfAttempt(step, attempt);
    attemptsAt(state, step).set(learner.id, attempt);
    recordResult(state, learner, step.id, result);
    return { success: result.state === 'success', result: result.score };
  };

export const quizEndpoints = [
  route('GET', '/step_quiz/:id', signedIn, call =>
    contentOf(call, ['quiz', 'exam'], wantsCorrection(call.query)),
  ),
  route('GET', '/step_randomquiz/:id', signedIn, call => contentOf(call, ['randomquiz'], true)),
  route('GET', '/step_survey/:id', signedIn, call =>
    contentOf(call, ['survey'], wantsCorrection(call.query)),
  ),
  route('POST', '/step_quiz/validateQuiz/:id', signedIn, validate('quiz', 'exam')),
  route('POST', '/step_randomquiz/validateQuiz/:id', signedIn, validate('randomquiz')),
  route('POST', '/step_survey/validateSurvey/:id', signedIn, validate('survey')),
];
