import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getStepById, getStepIdFromProps } from '#/core/content/stepUtils';
import { getScreenState, isCopyOf, isRelativePath, TYPE_IMAGE, TYPE_VIDEO } from '#/core/media/fileUtils';
import type { ScreenFiles } from '#/core/media/mediaReducer';
import type { RootState } from '#/core/store/state';

import { isElementLocked } from '../navigation';
import { isSequentialSelector, lastStepIdSelector } from '../trainings/selectors';
import type { Id, ViewProps } from '../types';
import type { ContentKind, ContentOf, StepContent } from './types';

export const stepSelector = (state: RootState, stepId: Id) => getStepById(state.steps, stepId);

export const stepContentSelector = (state: RootState, stepId: Id) => stepSelector(state, stepId)?.content;

export const stepDownloadStateSelector = (state: RootState, stepId: Id) =>
  stepSelector(state, stepId)?.downloadState;

export const displayOverlaySwipeSelector = (state: RootState) => state.steps.displayOverlaySwipe;

export const canCommentSelector = createSelector(
  [settingGenerator('mytrainings', 'comment_module')],
  Boolean,
);

const stepByPropsSelector = (state: RootState, props: ViewProps) => {
  const stepId = getStepIdFromProps(props);
  return stepId === undefined ? undefined : stepSelector(state, stepId);
};

/** The base name of a step's cached media. */
export const getStepFileName = (stepType: string, stepId: Id) => `${stepType}-${stepId}`;

const filesNamed = (files: ScreenFiles | undefined, baseName: string): ScreenFiles =>
  Object.fromEntries(
    Object.entries(files ?? {}).filter(
      ([, path]) => isRelativePath(path) && isCopyOf(path?.split('/').pop() ?? '', baseName),
    ),
  );

/** The cached media of a step, by remote URL. */
export const stepFilesSelector = (state: RootState, stepId: Id, stepType: string) => ({
  imgFiles: filesNamed(getScreenState(state, TYPE_IMAGE, 'step'), getStepFileName(stepType, stepId)),
  videoFiles: filesNamed(getScreenState(state, TYPE_VIDEO, 'step'), getStepFileName(stepType, stepId)),
});

const isOfKind = <Kind extends ContentKind>(
  content: StepContent | undefined,
  kind: Kind,
): content is ContentOf<Kind> => content?.kind === kind;

/** Makes a selector of the step's content, which is undefined unless it is of that kind. */
export const contentOfKindGenerator =
  <Kind extends ContentKind>(kind: Kind) =>
  (state: RootState, props: ViewProps) => {
    const content = stepByPropsSelector(state, props)?.content;
    return isOfKind(content, kind) ? content : undefined;
  };

// The selectors below return primitives or stored objects, so they need no cache.

export const stepTitleGenerator = () => (state: RootState, props: ViewProps) =>
  stepByPropsSelector(state, props)?.title;

export const isStepAccessibleGenerator = () => (state: RootState, props: ViewProps) =>
  stepByPropsSelector(state, props)?.isAccessible ?? true;

export const stepModuleDelayDateGenerator = () => (state: RootState, props: ViewProps) =>
  stepByPropsSelector(state, props)?.moduleDelayDate ?? null;

export const isQueuedGenerator = () => (state: RootState, props: ViewProps) =>
  stepByPropsSelector(state, props)?.isQueued ?? false;

export const isDocumentDownloadingGenerator = () => (state: RootState, props: ViewProps) =>
  stepByPropsSelector(state, props)?.isDocumentDownloading ?? false;

/** The sessions of the last module can follow its steps. */
const isLastStep = (state: RootState, props: ViewProps) =>
  lastStepIdSelector(state, props) === Number(getStepIdFromProps(props)) &&
  stepByPropsSelector(state, props)?.nav?.next?.type !== 'sessions';

export const isLastStepGenerator = () => isLastStep;

export const nextStepEnabledGenerator = () => (state: RootState, props: ViewProps) => {
  if (isLastStep(state, props)) return true;
  const next = stepByPropsSelector(state, props)?.nav?.next;
  return !!next && !(isSequentialSelector(state, props) && isElementLocked(state, next));
};

export const prevStepEnabledGenerator = () => (state: RootState, props: ViewProps) =>
  Boolean(stepByPropsSelector(state, props)?.nav?.prev);
