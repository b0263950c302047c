import { createSelector } from '@reduxjs/toolkit';

import { getStepById, getStepIllustration, getStepTypeName } from '#/core/content/stepUtils';
import { getTrainingType } from '#/core/content/trainingUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import type { RootState } from '#/core/store/state';
import { illustrations } from '#/images/images';

import { formatModuleForTrainingView, getModuleById } from '../modules/formatters';
import { formatStepForTrainingView } from '../steps/formatters';
import type { Id, ViewProps } from '../types';
import { getIdFromProps } from '../utils';
import { formatTrainingFinishedForScreen, formatTrainingUnfinishedForScreen } from './endFormatters';
import { formatSessionError } from './formatters';
import type { TrainingDesigner, UnfinishedElement } from './types';

const trainingSelector = (state: RootState, trainingId: Id) => state.trainings.items[trainingId];

const trainingByPropsSelector = (state: RootState, props: ViewProps) => {
  const trainingId = getIdFromProps(props, 'trainingId');
  return trainingId === undefined ? undefined : trainingSelector(state, trainingId);
};

export const trainingTitleSelector = (state: RootState, trainingId: Id) =>
  trainingSelector(state, trainingId)?.trainingTitle ?? undefined;

export const trainingLastFetchDateSelector = (state: RootState, trainingId: Id) =>
  trainingSelector(state, trainingId)?.lastFetchDate ?? null;

export const trainingResultsLastFetchDateSelector = (state: RootState, trainingId: Id) =>
  trainingSelector(state, trainingId)?.results?.lastFetchDate ?? null;

export const isSequentialSelector = (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.isSequential ?? false;

const moduleIdsSelector = (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.modules;

/** Skips empty modules, which the learner never reaches. */
export const lastModuleIdSelector = (state: RootState, props: ViewProps) =>
  moduleIdsSelector(state, props)?.findLast(id => {
    const item = getModuleById(state.modules, id);
    return item?.type === 'physical' || item?.stepsList?.length;
  });

/** Undefined when the last module has no steps. */
export const lastStepIdSelector = (state: RootState, props: ViewProps) => {
  const moduleId = lastModuleIdSelector(state, props);
  return moduleId === undefined ? undefined : getModuleById(state.modules, moduleId)?.stepsList?.at(-1);
};

export const trainingProgressGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.trainingProgress ?? 0;

export const trainingSessionErrorGenerator = () =>
  createSelector([trainingByPropsSelector], formatSessionError);

export const isExternalGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.trainingCatalogexternal ?? false;

export const trainingCatalogNameGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.trainingCatalogname ?? undefined;

export const externalUrlGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.trainingCatalogurl ?? undefined;

export const nbSkillsGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.nbSkills ?? 0;

const NO_DESIGNERS: TrainingDesigner[] = [];

export const trainingDesignersGenerator = () => (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.trainingDesigners ?? NO_DESIGNERS;

export type TrainingHeaderData = {
  title: string;
  subtitle: string;
  image?: { uri: string };
  isFinished: boolean;
};

export const trainingHeaderGenerator = () =>
  createSelector(
    [trainingByPropsSelector, (state: RootState) => getScreenState(state, TYPE_IMAGE, 'training')],
    (training, images): TrainingHeaderData | undefined => {
      if (!training) return undefined;
      const uri = fileUriByScreenFormatter(images, training.trainingHeaderImgUrl);
      return {
        title: training.trainingTitle ?? '',
        subtitle: getTrainingType(training.trainingType ?? '') ?? '',
        image: uri ? { uri } : undefined,
        isFinished: training.trainingProgress === 100,
      };
    },
  );

const countOf = (key: 'comment' | 'participant', count: number) => i18n.t(key, { count, number: count });

export const trainingInfoGenerator = () =>
  createSelector(
    [trainingByPropsSelector],
    training =>
      training && {
        trainingDescription: training.trainingDescription || `<p>${i18n.t('no_descriptions')}</p>`,
        trainingObjective: training.trainingObjective || `<p>${i18n.t('no_objective')}</p>`,
        trainingDuration: DateUtils.clockFormatTime(training.trainingDuration),
        nbComments: countOf('comment', training.nbComments ?? 0),
        nbRegisteredUsers: countOf('participant', training.trainingNbRegisteredUsers ?? 0),
      },
  );

const wholePercent = (value: number | null | undefined) =>
  Number.isInteger(value) ? `${value}%` : undefined;

export const trainingResultsGenerator = () =>
  createSelector(
    [(state: RootState, props: ViewProps) => trainingByPropsSelector(state, props)?.results],
    results =>
      results && {
        totalTime: results.totalTime ? DateUtils.clockSecondFormatTime(results.totalTime) : '-',
        progress: `${results.progress || 0}%`,
        score: wholePercent(results.score),
        averageScore: wholePercent(results.averageScore),
        nbConnection: results.nbConnection ?? 0,
        lastConnection:
          DateUtils.formatDate(results.lastConnection, i18n.t('date_day_format')) || i18n.t('never'),
      },
  );

export const trainingStepsGenerator = () =>
  createSelector(
    [
      moduleIdsSelector,
      (state: RootState) => state.modules,
      (state: RootState) => state.steps,
      (state: RootState) => state.scorm,
      isConnectedSelector,
    ],
    (moduleIds, modules, steps, scorm, isConnected) =>
      (moduleIds ?? []).flatMap(
        id => formatModuleForTrainingView(id, modules, steps, scorm, isConnected) ?? [],
      ),
  );

export const stepRowSelector = (state: RootState, stepId: number) =>
  formatStepForTrainingView(stepId, state.steps, state.scorm, isConnectedSelector(state));

const unfinishedRefSelector = (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.unfinishedItem;

/** Null until the view details are stored. */
export const hasUnfinishedItemGenerator = () => (state: RootState, props: ViewProps) => {
  const ref = unfinishedRefSelector(state, props);
  return ref === undefined ? null : Boolean(ref);
};

const unfinishedItemSelector = createSelector(
  [unfinishedRefSelector, (state: RootState) => state.steps, (state: RootState) => state.modules],
  (ref, steps, modules): UnfinishedElement | false => {
    if (!ref) return false;
    const { type, id, isPendingExam } = ref;
    if (type === 'step') {
      const step = getStepById(steps, id);
      if (!step) return false;
      const { title = '', type: stepType = '' } = step;
      const image = getStepIllustration(stepType);
      return { isPendingExam, type, stepId: id, title, stepType, image, subtitle: getStepTypeName(stepType) };
    }
    const item = type === 'sessions' && getModuleById(modules, id);
    if (!item) return false;
    return {
      isPendingExam,
      type,
      moduleId: id,
      title: item.title ?? '',
      image: illustrations['step-presential'],
      subtitle: i18n.t('facetoface_sessions'),
    };
  },
);

const trainingFinishedDataSelector = (state: RootState, props: ViewProps) =>
  trainingByPropsSelector(state, props)?.finishedData;

export const trainingEndGenerator = () =>
  createSelector(
    [
      trainingByPropsSelector,
      userFirstnameSelector,
      unfinishedItemSelector,
      trainingFinishedDataSelector,
      (_: RootState, props: ViewProps) => Number(getIdFromProps(props, 'trainingId')),
    ],
    (training, username, unfinished, finishedData, trainingId) => {
      if (!training || !username) return false;
      if (unfinished) return formatTrainingUnfinishedForScreen(training, unfinished, username, trainingId);
      return finishedData ? formatTrainingFinishedForScreen(training, finishedData, username) : false;
    },
  );
