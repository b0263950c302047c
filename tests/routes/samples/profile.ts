/*
 * Samples of the profile for two users, and of the settings and legal pages. The last three await
 * no text.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Profile', shows: 'Store team Leeds' },
  { route: 'Profile', label: 'newcomer', username: 'newcomer', shows: 'Nell Ashworth' },
  { route: 'Settings', shows: 'T-20417' },
  { route: 'Terms' },
  { route: 'Policy' },
  { route: 'Certificate', params: { url: 'file:///certificate.html' } },
];
