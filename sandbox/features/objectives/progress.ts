import type { Learner } from '../../data/learners';
import { sum } from '../../numbers';
import type { State } from '../../state';
import { enrolmentsOf, findEnrolment, pathsOf } from '../learning/enrolments';
import { progressOf } from '../learning/progress';
import type { Enrolment } from '../learning/types';
import { type Objective, objectivesOf, type Perimeter } from './data';

const covers = (learner: Learner, { type, id }: Perimeter, { training }: Enrolment) => {
  if (type === 'training') return training.id === id;
  if (type === 'training_category') return training.categoryIds.includes(id);
  return pathsOf(learner).some(path => path.id === id && path.trainingIds.includes(training.id));
};

const enrolmentsIn = (state: State, learner: Learner, { perimeters }: Objective) =>
  enrolmentsOf(state, learner).filter(enrolment => perimeters.some(part => covers(learner, part, enrolment)));

export const finishedIn = (state: State, learner: Learner, objective: Objective) =>
  enrolmentsIn(state, learner, objective).filter(enrolment => progressOf(enrolment) === 100);

export const childrenOf = (learner: Learner, { perimeters }: Objective) =>
  objectivesOf(learner).filter(({ id }) =>
    perimeters.some(part => part.type === 'objective' && part.id === id),
  );

/** What counts towards a time rule. */
export const secondsOf = (state: State, learner: Learner, objective: Objective) =>
  objective.rule === 'timespent_real'
    ? sum(enrolmentsIn(state, learner, objective).map(({ seconds }) => seconds))
    : sum(finishedIn(state, learner, objective).map(({ training }) => 60 * training.minutes));

/** From 0 to 100, following the learner's trainings. */
export const objectiveProgressOf = (state: State, learner: Learner, objective: Objective): number => {
  const { rule, minutes, perimeters } = objective;
  if (minutes)
    return Math.min(100, Math.floor((100 * secondsOf(state, learner, objective)) / (60 * minutes)));
  const shares =
    rule === 'finished_objective'
      ? childrenOf(learner, objective).map(child => objectiveProgressOf(state, learner, child))
      : perimeters.flatMap(({ id }) => findEnrolment(state, learner, id) ?? []).map(progressOf);
  return Math.floor(sum(shares) / perimeters.length);
};

const toStatus = (progress: number) => {
  if (progress === 0) return 'notstarted';
  return progress === 100 ? 'finished' : 'ongoing';
};

export const assignmentsOf = (state: State, learner: Learner) =>
  objectivesOf(learner).map(objective => {
    const progress = objectiveProgressOf(state, learner, objective);
    return { ...objective, progress, status: toStatus(progress) };
  });

export type Assignment = ReturnType<typeof assignmentsOf>[number];

export const pointsOf = (state: State, learner: Learner) =>
  sum(assignmentsOf(state, learner).map(({ status, points }) => (status === 'finished' ? points : 0)));

export const objectivesSummaryOf = (state: State, learner: Learner) => {
  const all = assignmentsOf(state, learner);
  const count = (wanted: string) => all.filter(({ status }) => status === wanted).length;
  return {
    nbNotStarted: count('notstarted'),
    nbOngoing: count('ongoing'),
    nbFinished: count('finished'),
    nbTotal: all.length,
  };
};
