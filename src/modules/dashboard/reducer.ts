import { createReducer } from '@reduxjs/toolkit';

import type { HomeTraining, TrainingPath } from '#/modules/paths';

import { storeQuickLinks, storeTrainingPaths, storeTrainings, storeUpcomingSessions } from './actions';
import type { HomeUpcomingSession, QuickLink } from './formatters';

export type Section<Item> = { list: number[]; items: Record<number, Item>; lastFetchDate: number | null };

type DashboardState = {
  upcomingSessions: Section<HomeUpcomingSession>;
  trainings: Section<HomeTraining>;
  trainingPaths: Section<TrainingPath>;
  quickLinks: QuickLink[];
};

const EMPTY_SECTION = { items: {}, list: [], lastFetchDate: null };

const initialState: DashboardState = {
  upcomingSessions: EMPTY_SECTION,
  trainings: EMPTY_SECTION,
  trainingPaths: EMPTY_SECTION,
  quickLinks: [],
};

export const dashboardReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeUpcomingSessions, (state, { payload }) => {
      state.upcomingSessions = { ...payload, lastFetchDate: Date.now() };
    })
    .addCase(storeTrainings, (state, { payload }) => {
      state.trainings = { ...payload, lastFetchDate: Date.now() };
    })
    .addCase(storeTrainingPaths, (state, { payload }) => {
      state.trainingPaths = { ...payload, lastFetchDate: Date.now() };
    })
    .addCase(storeQuickLinks, (state, { payload }) => {
      state.quickLinks = payload.quickLinks;
    });
});
