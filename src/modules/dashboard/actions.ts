/*
 * Defines the actions that request the home sections and those that store their contents.
 * Sessions, trainings and paths travel as ordered ids plus items by id, while quick links are a
 * plain array.
 */
import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';
import type { HomeTraining, TrainingPath } from '#/modules/paths';

import type { HomeUpcomingSession, QuickLink } from './formatters';

/**
 * Naming the item type where this is passed below fixes the payload type without a wrapper
 * function.
 */
const toSection = <Item>(list: number[], items: Record<number, Item>) => ({ payload: { list, items } });

export const loadSections = createAction('dashboard/load-sections', noPayload);
export const refreshSections = createAction(
  'dashboard/refresh-sections',
  (silentRefresh: boolean = false) => ({
    payload: { silentRefresh },
  }),
);

export const storeUpcomingSessions = createAction(
  'dashboard/store-upcoming-sessions',
  toSection<HomeUpcomingSession>,
);
export const storeTrainings = createAction('dashboard/store-trainings', toSection<HomeTraining>);
export const storeTrainingPaths = createAction('dashboard/store-training-paths', toSection<TrainingPath>);
export const storeQuickLinks = createAction('dashboard/store-quick-links', (quickLinks: QuickLink[]) => ({
  payload: { quickLinks },
}));
