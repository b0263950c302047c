import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Profile' },
  { route: 'Settings' },
  { route: 'Terms' },
  { route: 'Policy' },
  { route: 'Certificate', params: { url: 'https://example.com/certificate.pdf' } },
];
