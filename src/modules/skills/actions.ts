import { createAction } from '@reduxjs/toolkit';

import type { formatAssessments, formatSkills } from './formatters';

const ofTraining = (trainingId: number) => ({ payload: { trainingId } });
const ofSkill = (trainingId: number, skillId: number) => ({ payload: { trainingId, skillId } });

export const fetchSkills = createAction('FETCH_SKILLS', ofTraining);
export const refreshSkills = createAction('REFRESH_SKILLS', ofTraining);
export const loadMoreSkills = createAction('LOAD_MORE_SKILLS', ofTraining);

export const storeSkills = createAction(
  'STORE_SKILLS',
  (trainingId: number, page: ReturnType<typeof formatSkills>, isInitialFetch: boolean) => ({
    payload: { trainingId, ...page, isInitialFetch, lastFetchDate: Date.now() },
  }),
);

export const fetchAssessments = createAction('FETCH_ASSESSMENTS', ofSkill);
export const refreshAssessments = createAction('REFRESH_ASSESSMENTS', ofSkill);
export const loadMoreAssessments = createAction('LOAD_MORE_ASSESSMENTS', ofSkill);

export const storeAssessments = createAction(
  'STORE_ASSESSMENTS',
  (
    trainingId: number,
    skillId: number,
    page: ReturnType<typeof formatAssessments>,
    isInitialFetch: boolean,
  ) => ({
    payload: { trainingId, skillId, ...page, isInitialFetch, lastFetchDate: Date.now() },
  }),
);
