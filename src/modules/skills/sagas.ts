import { api } from '#/core/api/api';
import type { PageResponse } from '#/core/api/pages';
import { put, type Saga, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { loadFirstPage, loadNextPage, type PagedList, refreshList } from '#/core/store/paging';

import * as actions from './actions';
import {
  getAssessmentsFlags,
  getSkillsFlags,
  NB_ASSESSMENTS_PER_FETCH,
  NB_SKILLS_PER_FETCH,
  ORDER_DESC,
  SORT_DATE,
} from './constants';
import { type AssessmentResponse, formatAssessments, formatSkills, type SkillResponse } from './formatters';
import { byTrainingSelector, type SkillKey, skillsAssessmentsItemSelector } from './selectors';

const requestPage = <Entry>(path: string, size: number, cursor: string | null) =>
  api.get<PageResponse<Entry>>(`/skills/mobile/${path}`, {
    size,
    order: ORDER_DESC,
    sort: SORT_DATE,
    after: cursor ?? undefined,
  });

const skillsList = (trainingId: number): PagedList => ({
  flags: getSkillsFlags(trainingId),
  selectNextCursor: state => byTrainingSelector(state, trainingId)?.nextCursor,
  confirmsLastPage: true,
  *fetchPage(cursor) {
    const path = `getSkillsByTraining/${trainingId}`;
    const page = formatSkills(yield* requestPage<SkillResponse>(path, NB_SKILLS_PER_FETCH, cursor));
    yield* put(actions.storeSkills(trainingId, page, cursor === null));
    return page.nextCursor;
  },
});

const assessmentsList = ({ trainingId, skillId }: SkillKey): PagedList => ({
  flags: getAssessmentsFlags(trainingId, skillId),
  selectNextCursor: state => skillsAssessmentsItemSelector(state, { trainingId, skillId })?.nextCursor,
  confirmsLastPage: true,
  *fetchPage(cursor) {
    const path = `getAssessmentsByTrainingAndSkill/${trainingId}/${skillId}`;
    const page = formatAssessments(
      yield* requestPage<AssessmentResponse>(path, NB_ASSESSMENTS_PER_FETCH, cursor),
    );
    yield* put(actions.storeAssessments(trainingId, skillId, page, cursor === null));
    return page.nextCursor;
  },
});

function* fetchSkillsFlow({ payload: { trainingId } }: ReturnType<typeof actions.fetchSkills>): Saga {
  const stored = yield* select(byTrainingSelector, trainingId);
  yield* loadFirstPage(skillsList(trainingId), { isStored: stored !== undefined });
}

function* fetchAssessmentsFlow({ payload }: ReturnType<typeof actions.fetchAssessments>): Saga {
  const stored = yield* select(skillsAssessmentsItemSelector, payload);
  yield* loadFirstPage(assessmentsList(payload), { isStored: stored?.lastFetchDate !== undefined });
}

export const skillsSaga: WatcherList = [
  takeEvery(actions.fetchSkills, fetchSkillsFlow),
  takeEvery(actions.refreshSkills, ({ payload }) => refreshList(skillsList(payload.trainingId))),
  takeEvery(actions.loadMoreSkills, ({ payload }) => loadNextPage(skillsList(payload.trainingId))),
  takeEvery(actions.fetchAssessments, fetchAssessmentsFlow),
  takeEvery(actions.refreshAssessments, ({ payload }) => refreshList(assessmentsList(payload))),
  takeEvery(actions.loadMoreAssessments, ({ payload }) => loadNextPage(assessmentsList(payload))),
];
