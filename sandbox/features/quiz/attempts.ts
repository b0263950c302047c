import type { Learner } from '../../data/learners';
import { type Fields, records, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { sum } from '../../numbers';
import { featureState, type State } from '../../state';
import { startingResults } from '../learning/curriculum/startingProgress';
import type { Step, StepResult } from '../learning/types';
import { questionnaireOf } from './content';
import type { MarkedAnswer, MarkingContext, Question } from './types';

export interface Attempt {
  number: number;
  seconds: number;
  /** By question id. */
  answers: Map<number, MarkedAnswer>;
}

export type AskedQuestion = Question & { id: number };

export const DEFAULT_MINIMUM_SCORE = 70;
const SAMPLE_SECONDS = 154;

/** The last attempt of each learner, by step id. */
const lastAttempts = featureState(() => new Map<number, Map<number, Attempt>>());

export const attemptsAt = (state: State, step: Step) => {
  const attempts = lastAttempts(state).get(step.id) ?? new Map<number, Attempt>();
  lastAttempts(state).set(step.id, attempts);
  return attempts;
};

/** How many questions each random quiz has served. */
const servedCounts = featureState(() => new Map<number, number>());

export const allQuestionsOf = (step: Step): AskedQuestion[] =>
  questionnaireOf(step).questions.map((question, index) => ({
    ...question,
    id: step.id * 100 + index + 1,
  }));

/** The questions for a new attempt. A random quiz draws others at each request. */
export const drawQuestions = (state: State, step: Step) => {
  const all = allQuestionsOf(step);
  const { draws = all.length } = questionnaireOf(step);
  const served = servedCounts(state).get(step.id) ?? 0;
  servedCounts(state).set(step.id, served + draws);
  const start = served % all.length;
  return [...all.slice(start), ...all.slice(0, start)].slice(0, draws);
};

const markAll = (
  state: State,
  learner: Learner,
  step: Step,
  questions: AskedQuestion[],
  answerTo: (question: AskedQuestion) => Fields,
) => {
  const context: MarkingContext = { state, learner, isExam: step.kind === 'exam' };
  return new Map(questions.map(question => [question.id, question.mark(answerTo(question), context)]));
};

/** A step that the learner starts with as done has the sample answers as its attempt. */
export const lastAttemptOf = (state: State, learner: Learner, step: Step, result: StepResult) => {
  const attempts = attemptsAt(state, step);
  if (!attempts.has(learner.id) && startingResults[step.id] && result.state !== 'notstarted') {
    const answers = markAll(state, learner, step, allQuestionsOf(step), question => question.sampleAnswer);
    attempts.set(learner.id, { number: 1, seconds: SAMPLE_SECONDS, answers });
  }
  return attempts.get(learner.id);
};

/**
 * Grades a submission, which must answer each question once, even if with a blank. A random quiz takes any draw,
 * because a downloaded one may be posted much later.
 */
export const markPost = (state: State, learner: Learner, step: Step, fields: Fields) => {
  const seconds = text(fields, 'timespent');
  if (!/^\d+$/.test(seconds)) throw malformed('Field "timespent" must be whole seconds');
  const posted = records(fields, 'questions');
  const answerTo = (id: number) => posted.find(candidate => text(candidate, 'id') === String(id));
  const { draws } = questionnaireOf(step);
  const questions = allQuestionsOf(step).filter(({ id }) => draws === undefined || answerTo(id));
  if (draws !== undefined && questions.length !== draws) throw malformed(`Expected ${draws} questions`);
  const answers = markAll(state, learner, step, questions, ({ id, type }) => {
    const answer = answerTo(id);
    if (!answer) throw malformed(`Question ${id} is missing`);
    if (text(answer, 'type') !== type) throw malformed(`Question ${id} is of the type "${type}"`);
    return answer;
  });
  if (posted.length > answers.size) throw malformed('A question is unknown or was answered twice');
  return { seconds: Number(seconds), answers };
};

export const resultOfAttempt = (step: Step, { answers }: Attempt): StepResult => {
  const credits = [...answers.values()].map(({ credit }) => credit);
  if (credits.includes('pending')) return { state: 'pending', score: null };
  const graded = credits.filter(credit => typeof credit === 'number');
  if (step.kind === 'survey' || graded.length === 0) return { state: 'success', score: null };
  const score = Math.round((100 * sum(graded)) / graded.length);
  const { minimumScore = DEFAULT_MINIMUM_SCORE } = questionnaireOf(step);
  return { state: score >= minimumScore ? 'success' : 'failed', score };
};
