import { listFlags } from '#/core/store/paging';

export const NB_SKILLS_PER_FETCH = 20;
export const NB_ASSESSMENTS_PER_FETCH = 20;
export const ORDER_DESC = 'desc';
export const SORT_DATE = 'createddate';

export const getSkillsFlags = (trainingId: number) => listFlags(`SKILLS_${trainingId}`);
export const getAssessmentsFlags = (trainingId: number, skillId: number) =>
  listFlags(`ASSESSMENTS_${trainingId}_${skillId}`);
