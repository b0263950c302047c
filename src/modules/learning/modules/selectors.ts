import type { RootState } from '#/core/store/state';

import { isElementLocked } from '../navigation';
import { isSequentialSelector, lastModuleIdSelector } from '../trainings/selectors';
import type { Id, ViewProps } from '../types';
import { getIdFromProps } from '../utils';
import { getModuleById } from './formatters';

// These selectors return primitives or stored objects, so they need no cache.

export const moduleSelector = (state: RootState, moduleId: Id) => getModuleById(state.modules, moduleId);

const moduleByPropsSelector = (state: RootState, props: ViewProps) => {
  const moduleId = getIdFromProps(props, 'moduleId');
  return moduleId === undefined ? undefined : moduleSelector(state, moduleId);
};

export const moduleNameSelector = (state: RootState, moduleId: Id) =>
  moduleSelector(state, moduleId)?.title ?? '';

export const lastSessionsFetchDateSelector = (state: RootState, moduleId: Id) =>
  moduleSelector(state, moduleId)?.sessions?.lastFetchDate ?? null;

export const moduleDownloadStateSelector = (state: RootState, moduleId: Id) =>
  moduleSelector(state, moduleId)?.downloadState;

export const sessionsListSelector = (state: RootState, props: ViewProps) =>
  moduleByPropsSelector(state, props)?.sessions?.list;

const isLastPhysicalModule = (state: RootState, props: ViewProps) => {
  const item = moduleByPropsSelector(state, props);
  return item?.type === 'physical' && item.id === lastModuleIdSelector(state, props);
};

export const isLastPhysicalModuleGenerator = () => isLastPhysicalModule;

export const nextStepEnabledGenerator = () => (state: RootState, props: ViewProps) => {
  if (isLastPhysicalModule(state, props)) return true;
  const next = moduleByPropsSelector(state, props)?.nav?.next;
  return !!next && !(isSequentialSelector(state, props) && isElementLocked(state, next));
};

export const prevStepEnabledGenerator = () => (state: RootState, props: ViewProps) =>
  Boolean(moduleByPropsSelector(state, props)?.nav?.prev);
