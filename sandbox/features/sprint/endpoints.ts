import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { type Field, oneOf, text, UploadedFile } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { featureState, type State } from '../../state';
import { enrolmentsOf } from '../learning/enrolments';
import { blockedElementsOf, elementsOf, isModuleOpen, resultOf } from '../learning/progress';
import type { Enrolment, StepKind } from '../learning/types';

/** The step types that suit a sprint, with the minutes that one such step takes. */
const MINUTES: Partial<Record<StepKind, number>> = { text: 1.5, video: 2, document: 3, iframe: 2, quiz: 4 };

const isOpen = ({ training: { isBlocked, accessDays: [first, last] = [0, 0] } }: Enrolment) =>
  !isBlocked && first <= 0 && last >= 0;

const stepsLeftIn = (enrolment: Enrolment) => {
  const blocked = blockedElementsOf(enrolment).map(({ step }) => step);
  return elementsOf(enrolment.training).flatMap(({ module, step }) => {
    if (!step || blocked.includes(step) || !isModuleOpen(enrolment, module)) return [];
    return resultOf(enrolment, step).state === 'notstarted'
      ? [{ training: enrolment.training, module, step }]
      : [];
  });
};

/** Fills the time with steps that the learner has not started, the shortest training first. */
const pickSteps = (state: State, learner: Learner, minutes: number) => {
  const enrolments = enrolmentsOf(state, learner).filter(isOpen);
  let left = minutes;
  return enrolments
    .sort((a, b) => a.training.minutes - b.training.minutes)
    .flatMap(stepsLeftIn)
    .filter(({ step }) => {
      const needed = MINUTES[step.kind] ?? Infinity;
      if (needed > left) return false;
      left -= needed;
      return true;
    });
};

const readStep = (field: Field) => {
  if (typeof field !== 'object' || Array.isArray(field) || field instanceof UploadedFile) {
    throw malformed('Each of "steps" must be a record');
  }
  return {
    id: Number(text(field, 'idStep')),
    isCompleted: oneOf(field, 'completed', ['true', 'false']) === 'true',
  };
};

/** The step ids of each learner's last sprint. */
const sprintsOf = featureState(() => new Map<number, number[]>());

export const sprintEndpoints = [
  route('GET', '/sprints/generateSprint', signedIn, ({ state, learner, query }) => {
    const picked = pickSteps(state, learner, Number(oneOf(query, 'duration', ['5', '10', '15'])));
    sprintsOf(state).set(
      learner.id,
      picked.map(({ step }) => step.id),
    );
    return {
      steps: picked.map(({ training, module, step }) => ({
        stepId: step.id,
        stepTitle: step.title,
        stepType: step.kind,
        moduleTitle: module.title,
        trainingId: training.id,
        trainingTitle: training.title,
      })),
    };
  }),
  route('POST', '/sprints/saveSprint', signedIn, ({ state, learner, body: { fields } }) => {
    const timespent = text(fields, 'timespent');
    if (!/^\d+$/.test(timespent)) throw malformed('"timespent" must be whole seconds');
    const steps = Array.isArray(fields.steps) ? fields.steps.map(readStep) : [];
    if (steps.map(({ id }) => id).join() !== sprintsOf(state).get(learner.id)?.join()) {
      throw malformed('"steps" are not those of the last generated sprint');
    }
    return {
      nbInsertedSteps: steps.length,
      nbCompletedSteps: steps.filter(({ isCompleted }) => isCompleted).length,
      timespent: Number(timespent),
    };
  }),
];
