import { createReducer } from '@reduxjs/toolkit';

type CommunityState = { talks: { unreadMessagesCount: Record<string, number> } };

const initialState: CommunityState = { talks: { unreadMessagesCount: {} } };

export const communityReducer = createReducer(initialState, () => {});
export const communityNavigationReducer = createReducer({}, () => {});
