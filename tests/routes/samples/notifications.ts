/*
 * Samples of the notifications for a user with some and one without.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Notifications', shows: 'Boot fitting workshop' },
  { route: 'Notifications', label: 'empty', username: 'newcomer', shows: 'No notification' },
];
