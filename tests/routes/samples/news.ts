/*
 * One sample of the news page, without an awaited text.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'News', params: { title: 'News', url: 'https://example.com/news' } },
];
