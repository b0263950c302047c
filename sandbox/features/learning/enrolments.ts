import { type Learner, learners } from '../../data/learners';
import { DAY, MINUTE } from '../../dates';
import { Refusal } from '../../http/refusal';
import { featureState, type State } from '../../state';
import { trainings } from './curriculum';
import { encyclopaedia } from './curriculum/encyclopaedia';
import { TRAINING } from './curriculum/ids';
import { paths, specialistPaths } from './curriculum/paths';
import { fittersRefresher } from './curriculum/refresher';
import { startingBookings, startingResults } from './curriculum/startingProgress';
import { progressOf, resultOf, stepsOf } from './progress';
import type { Enrolment, Path, StepResult, Training } from './types';

const SAME_VISIT = 30 * MINUTE;

const newEnrolment = (training: Training): Enrolment => ({
  training,
  enrolledAt: Date.now(),
  results: new Map(),
  bookings: new Map(),
  seconds: 0,
  connections: 0,
  lastConnection: null,
});

const startingEnrolment = (training: Training) => {
  const enrolment = newEnrolment(training);
  for (const { id } of stepsOf(training)) {
    const result = startingResults[id];
    if (result) enrolment.results.set(id, result);
  }
  for (const { id } of training.modules) {
    const booking = startingBookings[id];
    if (booking) enrolment.bookings.set(id, { ...booking });
  }
  const visits = enrolment.results.size + enrolment.bookings.size;
  if (visits === 0) return enrolment;
  return {
    ...enrolment,
    seconds: Math.round(training.minutes * progressOf(enrolment) * 0.56),
    connections: visits,
    lastConnection: Date.now() - (training.id - 100) * DAY,
  };
};

/** Mellby shares the trainings that suit any store. */
const MELLBY_TRAININGS: number[] = [
  TRAINING.listeningToCustomers,
  TRAINING.returnsAndRepairs,
  TRAINING.firstAid,
  TRAINING.givingFeedback,
  TRAINING.atTheTill,
  TRAINING.behindTheStore,
];

const assignmentOf = ({ id, company, username }: Learner): { trainings: Training[]; paths: Path[] } => {
  const isSampleLearner = learners.some(sample => sample.id === id);
  if (company === 'mellby' && isSampleLearner)
    return { trainings: trainings.filter(training => MELLBY_TRAININGS.includes(training.id)), paths: [] };
  if (company !== 'tindral' || !isSampleLearner || username === 'newcomer')
    return { trainings: [], paths: [] };
  if (username !== 'veteran') return { trainings, paths };
  return {
    trainings: [...trainings, encyclopaedia, fittersRefresher],
    paths: [...paths, ...specialistPaths],
  };
};

const enrolmentsByLearner = featureState(() => new Map<number, Enrolment[]>());

export const enrolmentsOf = (state: State, learner: Learner) => {
  const all = enrolmentsByLearner(state);
  const enrolments = all.get(learner.id) ?? assignmentOf(learner).trainings.map(startingEnrolment);
  all.set(learner.id, enrolments);
  return enrolments;
};

export const pathsOf = (learner: Learner) => assignmentOf(learner).paths;

export const findEnrolment = (state: State, learner: Learner, trainingId: number | string) =>
  enrolmentsOf(state, learner).find(({ training }) => training.id === Number(trainingId));

/** Enrols the learner in any training, also one that another feature defines. Enrolling twice changes nothing. */
export const enrol = (state: State, learner: Learner, training: Training) => {
  if (!findEnrolment(state, learner, training.id)) enrolmentsOf(state, learner).push(newEnrolment(training));
};

const noAccess = (what: string) => new Refusal(`The learner has no access to ${what}`, { status: 403 });

export const requireEnrolment = (state: State, learner: Learner, trainingId: number | string) => {
  const enrolment = findEnrolment(state, learner, trainingId);
  if (!enrolment) throw noAccess(`training ${trainingId}`);
  return enrolment;
};

const modulesOf = (state: State, learner: Learner) =>
  enrolmentsOf(state, learner).flatMap(enrolment =>
    enrolment.training.modules.map(module => ({ enrolment, training: enrolment.training, module })),
  );

export const requireModule = (state: State, learner: Learner, moduleId: number | string) => {
  const place = modulesOf(state, learner).find(({ module }) => module.id === Number(moduleId));
  if (!place) throw noAccess(`module ${moduleId}`);
  return place;
};

/** A step of one of the learner's trainings, with their result. Refuses the request if there is none. */
export const requireStep = (state: State, learner: Learner, stepId: number | string) => {
  for (const place of modulesOf(state, learner)) {
    const step = place.module.steps.find(({ id }) => id === Number(stepId));
    if (step) return { ...place, step, result: resultOf(place.enrolment, step) };
  }
  throw noAccess(`step ${stepId}`);
};

const recordVisit = (enrolment: Enrolment) => {
  const now = Date.now();
  if (now - (enrolment.lastConnection ?? 0) > SAME_VISIT) enrolment.connections += 1;
  enrolment.lastConnection = now;
};

/** Replaces the learner's result of a step. */
export const recordResult = (
  state: State,
  learner: Learner,
  stepId: number | string,
  result: Pick<StepResult, 'state'> & Partial<StepResult>,
) => {
  const { enrolment, step } = requireStep(state, learner, stepId);
  enrolment.results.set(step.id, { state: result.state, score: result.score ?? null });
  recordVisit(enrolment);
};

/** Adds to the time spent in the step's training. */
export const recordTime = (state: State, learner: Learner, stepId: number | string, seconds: number) => {
  const { enrolment } = requireStep(state, learner, stepId);
  enrolment.seconds += seconds;
  recordVisit(enrolment);
};
