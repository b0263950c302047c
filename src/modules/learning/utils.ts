import type { DownloadState } from '#/core/content/stepUtils';
import { NavigationService } from '#/core/navigation/NavigationService';

import type { ById, Id, ViewProps } from './types';

/** A stable sort that leaves its input alone. */
export const sortByPosition = <Item extends { position?: number | null }>(items: readonly Item[]) =>
  [...items].sort((a, b) => (a.position ?? 0) - (b.position ?? 0));

/** The prop wins over the route parameter of the same name. */
export const getIdFromProps = (props: ViewProps, key: 'trainingId' | 'moduleId') =>
  props[key] || NavigationService.getParam<Id | undefined>(props, key, undefined);

/** Action metadata that keeps the clock out of the reducers. */
export const timestamp = () => ({ now: Date.now() });

/** For reducers: clears every download state, or only the given one. */
export const clearDownloadStates = (items: ById<{ downloadState?: DownloadState }>, only?: DownloadState) => {
  for (const item of Object.values(items)) {
    if (item && (!only || item.downloadState === only)) delete item.downloadState;
  }
};
