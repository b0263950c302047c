import { DAY } from '../../dates';
import { sum } from '../../numbers';
import type { Enrolment, Module, Step, StepKind, StepResult, StepState, Training } from './types';

/** What a learner moves through: a step, or (without `step`) the sessions of a physical module. */
export interface Element {
  module: Module;
  step?: Step;
}

const QUESTION_KINDS: StepKind[] = ['quiz', 'randomquiz', 'exam', 'survey'];

export const stepsOf = ({ modules }: Training) => modules.flatMap(({ steps }) => steps);

const elementsOfModule = (module: Module): Element[] => [
  ...module.steps.map(step => ({ module, step })),
  ...(module.type === 'physical' ? [{ module }] : []),
];

export const elementsOf = ({ modules }: Training) => modules.flatMap(elementsOfModule);

export const resultOf = ({ results }: Enrolment, step: Step): StepResult =>
  results.get(step.id) ?? { state: 'notstarted', score: null };

const stateOf = (enrolment: Enrolment, { module, step }: Element): StepState => {
  if (step) return resultOf(enrolment, step).state;
  const booking = enrolment.bookings.get(module.id);
  if (!booking) return 'notstarted';
  return booking.attended ? 'success' : 'pending';
};

/** A failed attempt counts as done, and so does a file that was handed in. */
const isDone = (enrolment: Enrolment, element: Element) => {
  const state = stateOf(enrolment, element);
  return state === 'pending' ? element.step?.kind === 'fileupload' : state !== 'notstarted';
};

export const isPendingExam = (enrolment: Enrolment, element: Element) =>
  element.step?.kind === 'exam' && stateOf(enrolment, element) === 'pending';

const isLeftToDo = (enrolment: Enrolment, element: Element) =>
  !isDone(enrolment, element) && !isPendingExam(enrolment, element);

/** The first element left to do, else an exam that awaits its correction. */
export const unfinishedElementOf = (enrolment: Enrolment) => {
  const elements = elementsOf(enrolment.training);
  return (
    elements.find(element => isLeftToDo(enrolment, element)) ??
    elements.find(element => isPendingExam(enrolment, element))
  );
};

/** In a sequential training, everything after the first element left to do. */
export const blockedElementsOf = (enrolment: Enrolment) => {
  const elements = elementsOf(enrolment.training);
  const current = elements.findIndex(element => isLeftToDo(enrolment, element));
  return enrolment.training.isSequential && current >= 0 ? elements.slice(current + 1) : [];
};

/** In a sequential training, unanswered questions have no next element. */
export const neighboursOf = (enrolment: Enrolment, { module, step }: Element) => {
  const elements = elementsOf(enrolment.training);
  const index = elements.findIndex(element => element.module === module && element.step === step);
  const mustAnswerFirst =
    enrolment.training.isSequential &&
    step !== undefined &&
    QUESTION_KINDS.includes(step.kind) &&
    isLeftToDo(enrolment, { module, step });
  return { prev: elements[index - 1], next: mustAnswerFirst ? undefined : elements[index + 1] };
};

export const moduleStateOf = (enrolment: Enrolment, module: Module): StepState => {
  const elements = elementsOfModule(module);
  if (elements.every(element => stateOf(enrolment, element) === 'notstarted')) return 'notstarted';
  return elements.every(element => isDone(enrolment, element)) ? 'success' : 'pending';
};

/** When a delayed module opens, in milliseconds; null for any other. */
export const openingOf = ({ enrolledAt }: Enrolment, { opensAfterDays }: Module) =>
  opensAfterDays === undefined ? null : enrolledAt + opensAfterDays * DAY;

export const isModuleOpen = (enrolment: Enrolment, module: Module) =>
  (openingOf(enrolment, module) ?? 0) <= Date.now();

export const progressOf = (enrolment: Enrolment) => {
  const elements = elementsOf(enrolment.training);
  const done = elements.filter(element => isDone(enrolment, element));
  return done.length === 0 ? 0 : Math.max(1, Math.floor((100 * done.length) / elements.length));
};

export const statusOf = (enrolment: Enrolment) => {
  if (progressOf(enrolment) === 100) return 'completed';
  return enrolment.results.size + enrolment.bookings.size > 0 ? 'in_progress' : 'not_started';
};

/** The rounded mean of the values that are not null; null when there is none. */
export const averageOf = (values: (number | null)[]) => {
  const known = values.filter(value => value !== null);
  return known.length === 0 ? null : Math.round(sum(known) / known.length);
};

export const scoreOf = ({ results }: Enrolment) => averageOf([...results.values()].map(({ score }) => score));
