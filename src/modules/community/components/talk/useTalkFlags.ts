import { createFlagSelector } from '#/core/store/flags';
import { useAppSelector, useFlag } from '#/core/store/hooks';
import type { RootState } from '#/core/store/state';

import { getTalkFlagKey } from '../../constants';

const isTalkLoadingSelector = (state: RootState, talkId: number) =>
  createFlagSelector(getTalkFlagKey('FETCH_LOADING', talkId), true)(state);

/** While any page of the talk loads, nothing is sent and no message is selected. */
export const isTalkBusySelector = (state: RootState, talkId: number) =>
  isTalkLoadingSelector(state, talkId) ||
  createFlagSelector(getTalkFlagKey('REFRESH_LOADING', talkId))(state) ||
  createFlagSelector(getTalkFlagKey('LOAD_MORE_LOADING', talkId))(state);

export const useIsTalkLoading = (talkId: number) =>
  useAppSelector(state => isTalkLoadingSelector(state, talkId));

export const useTalkFlag = (...key: Parameters<typeof getTalkFlagKey>) => useFlag(getTalkFlagKey(...key));
