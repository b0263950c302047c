/*
 * One sample of the full-screen video, without an awaited text.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'FullScreenVideo', params: { url: 'https://example.com/video' } },
];
