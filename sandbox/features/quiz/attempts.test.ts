import { learners } from '../../data/learners';
import type { Fields } from '../../http/fields';
import { freshState } from '../../state';
import { startingResults } from '../learning/curriculum/startingProgress';
import { enrolmentsOf } from '../learning/enrolments';
import { stepsOf } from '../learning/progress';
import type { Step } from '../learning/types';
import { allQuestionsOf, drawQuestions, lastAttemptOf, markPost, resultOfAttempt } from './attempts';

const learner = learners.find(({ username }) => username === 'learner')!;
const quiz: Step = { id: 10404, kind: 'quiz', title: '' };

const rightAnswers = () =>
  allQuestionsOf(quiz).map(({ id, type, sampleAnswer }): Fields => ({
    id: String(id),
    type,
    ...sampleAnswer,
  }));
const changed = (type: string, fields: Fields) =>
  rightAnswers().map(answer => (answer.type === type ? { ...answer, ...fields } : answer));
const grade = (questions: Fields[], timespent = '5') =>
  resultOfAttempt(quiz, { number: 1, ...markPost(freshState(), learner, quiz, { questions, timespent }) });

it('grades the sample attempts to the results that the learners start with', () => {
  const state = freshState();
  const steps = enrolmentsOf(state, learner)
    .flatMap(({ training }) => stepsOf(training))
    .filter(({ id, kind }) => startingResults[id] && ['quiz', 'exam', 'survey'].includes(kind));
  expect(steps.length).toBeGreaterThan(4);
  for (const step of steps) {
    const result = startingResults[step.id]!;
    expect(resultOfAttempt(step, lastAttemptOf(state, learner, step, result)!)).toEqual(result);
  }
});

it('counts a zone once, however many markers lie in it', () => {
  expect(grade(rightAnswers()).score).toBe(100);
  expect(grade(changed('imagehotspot', { response: '[[0.5,0.7],[0.5,0.8]]' })).score).toBe(88);
});

it.each([
  ['is missing', rightAnswers().slice(1)],
  ['answered twice', [...rightAnswers(), ...rightAnswers()]],
  ['must be one of', changed('yesno', { response: 'true' })],
  ['must have 3 entries', changed('dragthewords', { answersArr: ['aluminium', 'nylon', 'mesh', ''] })],
  ['two fractions', changed('imagehotspot', { response: '[[120,80]]' })],
  ['every left card', changed('dragndrop', { response: '[]' })],
  ['Only an exam', changed('openchoice', { videoanswer: '1' })],
])('refuses a post with "%s"', (reason, questions) => {
  expect(() => grade(questions)).toThrow(reason);
});

it('draws other questions of a random quiz at each request, and grades an earlier draw', () => {
  const state = freshState();
  const randomQuiz: Step = { id: 10407, kind: 'randomquiz', title: '' };
  const [first, second] = [drawQuestions(state, randomQuiz), drawQuestions(state, randomQuiz)];
  expect(second).toHaveLength(first.length);
  expect(second.map(({ id }) => id)).not.toEqual(first.map(({ id }) => id));

  const questions = first.map(({ id, type, sampleAnswer }) => ({ id: String(id), type, ...sampleAnswer }));
  const post = (answers: Fields[]) =>
    markPost(state, learner, randomQuiz, { questions: answers, timespent: '5' }).answers.size;
  expect(post(questions)).toBe(first.length);
  expect(() => post(questions.slice(1))).toThrow('Expected 3 questions');
});
