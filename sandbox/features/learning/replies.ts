import type { Learner } from '../../data/learners';
import { DAY, localServerDate, serverDate } from '../../dates';
import { learnerById } from '../../learners';
import type { State } from '../../state';
import { categories } from './curriculum';
import { pathsOf } from './enrolments';
import {
  blockedElementsOf,
  type Element,
  isModuleOpen,
  isPendingExam,
  moduleStateOf,
  neighboursOf,
  openingOf,
  progressOf,
  resultOf,
  unfinishedElementOf,
} from './progress';
import type { Enrolment, Training } from './types';

export const audienceOf = ({ id }: { id: number }) => ({
  nbRegisteredUsers: 12 + ((id * 37) % 180),
  nbComments: (id * 5) % 14,
});

export const listItemOf = (enrolment: Enrolment) => {
  const { training } = enrolment;
  const { nbRegisteredUsers, nbComments } = audienceOf(training);
  return {
    trainingId: training.id,
    trainingTitle: training.title,
    trainingDuration: training.minutes,
    trainingImgUrl: training.imageUrl,
    trainingImgUrlTablet: training.imageUrl,
    trainingNbRegisteredUsers: nbRegisteredUsers,
    trainingProgress: progressOf(enrolment),
    nbComments,
    type: training.type,
    isBlocked: Number(training.isBlocked ?? false),
    trainingCatalogname: training.external?.catalogName ?? '',
  };
};

export const pathsHolding = (learner: Learner, training: Training) =>
  pathsOf(learner).filter(({ trainingIds }) => trainingIds.includes(training.id));

export const categoriesOf = ({ categoryIds }: Training) =>
  categories.filter(({ id }) => categoryIds.includes(id));

export const referenceTo = ({ module, step }: Element) => ({
  type: step ? 'step' : 'sessions',
  elemId: (step ?? module).id,
  elemName: (step ?? module).title,
  elemType: step?.kind ?? null,
});

/** The previous and next element of a step or of a physical module. */
export const navOf = (enrolment: Enrolment, element: Element) => {
  const { prev, next } = neighboursOf(enrolment, element);
  return { prev: prev ? referenceTo(prev) : null, next: next ? referenceTo(next) : null };
};

export const trainersOf = (state: State, { trainerIds = [] }: Training) =>
  trainerIds
    .flatMap(id => learnerById(state, id) ?? [])
    .map(({ id, username, firstname, lastname, imgUrl }) => ({
      userId: id,
      userUsername: username,
      userFirstname: firstname,
      userLastname: lastname,
      creatorDisplayName: `${firstname} ${lastname}`,
      imageUrl: imgUrl,
    }));

const accessPeriodOf = ({ training, enrolledAt }: Enrolment, { timezone }: Learner) => {
  const [start, end] = (training.accessDays ?? []).map(days => enrolledAt + days * DAY);
  return {
    trainingSessionStartDate: start ? localServerDate(start, timezone) : null,
    trainingSessionEndDate: end ? localServerDate(end, timezone) : null,
    trainingSessionStartDateUtc: start ? serverDate(start) : null,
    trainingSessionEndDateUtc: end ? serverDate(end) : null,
  };
};

const modulesOf = (enrolment: Enrolment) => {
  const blocked = new Set(blockedElementsOf(enrolment).map(({ module, step }) => step ?? module));
  return enrolment.training.modules.map((module, index) => {
    const opening = openingOf(enrolment, module);
    const booking = enrolment.bookings.get(module.id);
    return {
      id: module.id,
      position: index + 1,
      title: module.title,
      type: module.type,
      state: moduleStateOf(enrolment, module),
      blocked: blocked.has(module.steps[0] ?? module),
      isModuleAccessible: isModuleOpen(enrolment, module),
      moduleDelayDate: opening === null ? null : serverDate(opening),
      sessionSubscribedTo: booking ? { sessionType: booking.sessionType } : null,
      steps: module.steps.map((step, position) => ({
        id: step.id,
        position: position + 1,
        title: step.title,
        blocked: blocked.has(step),
        userState: resultOf(enrolment, step).state,
        score: resultOf(enrolment, step).score ?? false,
        stepWidget: step.kind,
        type: step.uploadType ?? null,
      })),
    };
  });
};

const unfinishedItemOf = (enrolment: Enrolment) => {
  const element = unfinishedElementOf(enrolment);
  if (!element) return null;
  const { type, elemId } = referenceTo(element);
  return { type, id: elemId, isPendingExam: isPendingExam(enrolment, element) };
};

export const viewDetailsOf = (state: State, learner: Learner, enrolment: Enrolment) => {
  const { training } = enrolment;
  return {
    training: {
      trainingId: training.id,
      trainingTitle: training.title,
      trainingType: training.type,
      trainingSequence: training.isSequential ? 1 : 0,
      duration: training.minutes,
      trainingImgUrl: training.imageUrl,
      trainingImgUrlTablet: training.imageUrl,
      trainingDescription: training.description,
      trainingObjective: training.objective,
      trainingCatalogexternal: training.external !== undefined,
      trainingCatalogname: training.external?.catalogName ?? '',
      trainingCatalogurl: training.external?.url ?? '',
      ...audienceOf(training),
    },
    trainingsession: accessPeriodOf(enrolment, learner),
    trainingsubscription: { progress: progressOf(enrolment) },
    unfinishedItem: unfinishedItemOf(enrolment),
    trainers: trainersOf(state, training),
    modules: modulesOf(enrolment),
  };
};
