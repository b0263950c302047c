import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Home' },
  { route: 'WebView', params: { uri: 'https://example.com' } },
];
