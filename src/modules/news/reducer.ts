import { createReducer } from '@reduxjs/toolkit';

import { storeNews } from './actions';
import type { NewsItem } from './formatters';

type NewsState = { lastFetchDate: number | null; list: NewsItem[] };

const initialState: NewsState = { lastFetchDate: null, list: [] };

export const newsReducer = createReducer(initialState, builder => {
  builder.addCase(storeNews, (_, { payload }) => ({ lastFetchDate: Date.now(), list: payload.news }));
});
