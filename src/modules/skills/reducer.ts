import { createReducer } from '@reduxjs/toolkit';

import { deepMerge } from '#/core/store/deepMerge';

import { storeAssessments, storeSkills } from './actions';
import type { Assessment } from './formatters';

interface Paging {
  nextCursor: string;
  numberOfResults: number;
  lastFetchDate: number;
}

/** The list and its paging are added with the first page of assessments. */
interface SkillAssessments extends Partial<Paging> {
  nbAssessments?: number;
  lastAssessmentId?: number;
  assessmentsList?: number[];
}

interface TrainingSkills extends Paging {
  skillsList: number[];
  items: Record<string, SkillAssessments>;
}

interface SkillsState {
  byTrainingId: Record<string, TrainingSkills>;
  skillsItems: Record<string, { skillTitle: string; description: string }>;
  assessmentsItems: Record<string, Assessment>;
}

const initialState: SkillsState = { byTrainingId: {}, skillsItems: {}, assessmentsItems: {} };

const addPage = (stored: number[] = [], page: number[], isInitialFetch: boolean) =>
  isInitialFetch ? page : [...stored, ...page];

export const skillsReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeSkills, (state, { payload }) => {
      const {
        trainingId,
        skillsList,
        skillsItems,
        skillsAssessmentsItems,
        assessmentsItems,
        isInitialFetch,
        ...paging
      } = payload;
      const stored = state.byTrainingId[trainingId];
      state.byTrainingId[trainingId] = {
        ...paging,
        skillsList: addPage(stored?.skillsList, skillsList, isInitialFetch),
        items: deepMerge(stored?.items ?? {}, skillsAssessmentsItems),
      };
      state.skillsItems = deepMerge(state.skillsItems, skillsItems);
      state.assessmentsItems = deepMerge(state.assessmentsItems, assessmentsItems);
    })
    .addCase(storeAssessments, (state, { payload }) => {
      const { trainingId, skillId, list, items, isInitialFetch, ...paging } = payload;
      const skills = state.byTrainingId[trainingId]?.items;
      if (!skills) return;
      const stored = skills[skillId];
      skills[skillId] = {
        ...stored,
        ...paging,
        assessmentsList: addPage(stored?.assessmentsList, list, isInitialFetch),
      };
      state.assessmentsItems = deepMerge(state.assessmentsItems, items);
    });
});
