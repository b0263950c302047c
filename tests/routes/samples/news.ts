import type { RouteSample } from '../types';

export const samples: RouteSample[] = [{ route: 'News', params: { url: 'https://example.com/news' } }];
