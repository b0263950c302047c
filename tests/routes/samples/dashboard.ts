import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Home', shows: 'Boot fitting workshop' },
  {
    route: 'Home',
    label: 'empty',
    username: 'newcomer',
    shows: 'You are not registered for any training yet.',
  },
  { route: 'WebView', params: { uri: 'https://example.com', title: 'Absences' }, shows: 'ABSENCES' },
];
