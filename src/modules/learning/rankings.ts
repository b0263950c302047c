import { createAction, createReducer } from '@reduxjs/toolkit';

import { type ServerList, valuesOf } from '#/core/api/values';
import type { RootState } from '#/core/store/state';

import type { ById, Id, Loose } from './types';

export type GroupRankingRow = { groupId: number } & Loose<{
  groupName: string;
  displayPosition: number | string;
  /** The learner's own group. */
  belongsToGroup: boolean;
  displayAverageProgress: number;
  displayAverageScore: number;
  /** In seconds. */
  displayAverageTime: number;
}>;

/** `rankingType` is "subscription_progress" or "steps_score". */
export type RankingResponse = Loose<{ rankingType: string; ranking: ServerList<GroupRankingRow> }>;

type RankingData = { rankingType?: string; ranking: GroupRankingRow[]; lastFetchDate: number };

export const formatRanking = ({ rankingType, ranking }: RankingResponse): RankingData => ({
  rankingType: rankingType ?? undefined,
  ranking: valuesOf(ranking),
  lastFetchDate: Date.now(),
});

export const storeRanking = createAction('STORE_RANKING', (trainingId: Id, rankingData: RankingData) => ({
  payload: { trainingId, rankingData },
}));

/** By training id. */
const initialState: ById<RankingData> = {};

export const rankingsReducer = createReducer(initialState, builder => {
  builder.addCase(storeRanking, (state, { payload }) => {
    state[payload.trainingId] = payload.rankingData;
  });
});

type TrainingProps = { trainingId?: Id };

const rankingByPropsSelector = (state: RootState, { trainingId }: TrainingProps) =>
  trainingId ? state.rankings[trainingId] : undefined;

export const rankingTypeGenerator = () => (state: RootState, props: TrainingProps) =>
  rankingByPropsSelector(state, props)?.rankingType;

export const currentRankingGenerator = () => (state: RootState, props: TrainingProps) =>
  rankingByPropsSelector(state, props)?.ranking;
