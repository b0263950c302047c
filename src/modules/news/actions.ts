import { createAction } from '@reduxjs/toolkit';

import type { NewsItem } from './formatters';

export const fetchNews = createAction('FETCH_NEWS');
export const refreshNews = createAction('REFRESH_NEWS');
export const storeNews = createAction('STORE_NEWS', (news: NewsItem[]) => ({ payload: { news } }));
