import { createSelector } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import type { RootState } from '#/core/store/state';

import type { Assessment } from './formatters';

export type SkillKey = { trainingId: number; skillId: number };

export const byTrainingSelector = (state: RootState, trainingId: number) =>
  state.skills.byTrainingId[trainingId];

export const skillsAssessmentsItemSelector = (state: RootState, { trainingId, skillId }: SkillKey) =>
  byTrainingSelector(state, trainingId)?.items[skillId];

const skillItemsSelector = (state: RootState) => state.skills.skillsItems;
const assessmentsItemsSelector = (state: RootState) => state.skills.assessmentsItems;

const toAssessmentView = (assessment: Assessment) => ({
  firstName: assessment.userFirstName,
  lastName: assessment.userLastName,
  userDisplayName: assessment.userDisplayName,
  date: DateUtils.formatDate(assessment.date),
  imageUrl: assessment.userImgUrl,
  criteria: assessment.criteriaTitle,
  content: assessment.comment,
});

export type AssessmentView = ReturnType<typeof toAssessmentView>;
type AssessmentItem = AssessmentView & { assessmentId: number };
export type SkillCardItem = AssessmentView & SkillKey & { skillName: string; nbAssessments: number };

export const skillsGenerator = () =>
  createSelector(
    [
      (_state: RootState, trainingId: number) => trainingId,
      byTrainingSelector,
      skillItemsSelector,
      assessmentsItemsSelector,
    ],
    (trainingId, training, skills, assessments) =>
      (training?.skillsList ?? []).flatMap((skillId): SkillCardItem | [] => {
        const skill = skills[skillId];
        const { nbAssessments = 0, lastAssessmentId } = training?.items[skillId] ?? {};
        const latest = lastAssessmentId === undefined ? undefined : assessments[lastAssessmentId];
        if (!skill || !latest) return [];
        return {
          ...toAssessmentView(latest),
          trainingId,
          skillId,
          skillName: skill.skillTitle,
          nbAssessments,
        };
      }),
  );

export const assessmentsGenerator = () =>
  createSelector([skillsAssessmentsItemSelector, assessmentsItemsSelector], (skill, assessments) =>
    (skill?.assessmentsList ?? []).flatMap((assessmentId): AssessmentItem | [] => {
      const assessment = assessments[assessmentId];
      return assessment ? { ...toAssessmentView(assessment), assessmentId } : [];
    }),
  );
