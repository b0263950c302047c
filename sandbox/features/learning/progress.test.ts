import { learnerByName } from '../../learners';
import { freshState } from '../../state';
import { trainings } from './curriculum';
import { encyclopaedia } from './curriculum/encyclopaedia';
import { TRAINING } from './curriculum/ids';
import { enrolmentsOf, recordResult, requireEnrolment, requireStep } from './enrolments';
import { stepsOf } from './progress';
import { navOf, viewDetailsOf } from './replies';
import { certificatesOf, endOf, trainingStatisticsOf } from './results';

const setUp = (username = 'learner', state = freshState()) => {
  const learner = learnerByName(state, username);
  if (!learner) throw new Error(`No learner is called ${username}`);
  const details = (id: number) => viewDetailsOf(state, learner, requireEnrolment(state, learner, id));
  const end = (id: number) => endOf(state, learner, requireEnrolment(state, learner, id));
  return { state, learner, details, end };
};

it('gives every step and module an id of its own', () => {
  const all = [...trainings, encyclopaedia];
  const ids = [...all.flatMap(stepsOf), ...all.flatMap(({ modules }) => modules)].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  expect([encyclopaedia.modules.length, stepsOf(encyclopaedia).length]).toEqual([30, 500]);
});

it('completes a training for the learner who played it, with its certificate and statistics', () => {
  const { state, learner, details, end } = setUp();
  const before = trainingStatisticsOf(state, learner);
  expect(end(TRAINING.readyForTheTrail)).toEqual({ done: false });

  for (const id of [10801, 10802, 10803, 10804]) recordResult(state, learner, id, { state: 'success' });

  expect(details(TRAINING.readyForTheTrail).unfinishedItem).toBeNull();
  expect(end(TRAINING.readyForTheTrail)).toMatchObject({ done: true, trainingDetails: { online: true } });
  expect(certificatesOf(state, learner).at(-1)?.name).toBe('Ready for the trail');
  expect(trainingStatisticsOf(state, learner)).toEqual({
    ...before,
    nbCompletedTrainings: before.nbCompletedTrainings + 1,
    nbNotStartedTrainings: before.nbNotStartedTrainings - 1,
  });
  expect(setUp('jonas', state).details(TRAINING.readyForTheTrail).trainingsubscription.progress).toBe(0);
});

it('unlocks a sequential training one element at a time', () => {
  const { state, learner, details } = setUp();
  const blocked = () => details(TRAINING.listeningToCustomers).modules.map(module => module.blocked);
  const quiz = requireStep(state, learner, 10203);

  recordResult(state, learner, 10202, { state: 'success' });
  expect(blocked()).toEqual([false, true]);
  expect(navOf(quiz.enrolment, quiz).next).toBeNull();

  recordResult(state, learner, 10203, { state: 'failed', score: 20 });
  expect(blocked()).toEqual([false, false]);
  expect(navOf(quiz.enrolment, quiz).next?.elemId).toBe(10204);
});

it('reports a pending exam as unfinished, and returns the next training of a path', () => {
  const { details, end } = setUp();
  expect(details(TRAINING.returnsAndRepairs).unfinishedItem).toEqual({
    type: 'step',
    id: 11402,
    isPendingExam: true,
  });
  expect(end(TRAINING.fireSafety)).toMatchObject({ nextTraining: TRAINING.fittingABoot });
});

it('refuses steps to a learner with nothing assigned', () => {
  const { state, learner } = setUp('newcomer');
  expect(enrolmentsOf(state, learner)).toEqual([]);
  expect(() => requireStep(state, learner, 10101)).toThrow('no access');
});
