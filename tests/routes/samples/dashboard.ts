/*
 * Samples of the home screen for two users and with quick links, and of the web view.
 */
import { storeQuickLinks } from '#/modules/dashboard/actions';

import type { RouteSample } from '../types';

const quickLinks = ['Absences', 'E-Convention'].map(name => ({ name, url: 'https://example.com' }));

export const samples: RouteSample[] = [
  { route: 'Home', shows: 'Boot fitting workshop' },
  {
    route: 'Home',
    label: 'empty',
    username: 'newcomer',
    shows: 'You are not registered for any training yet.',
  },
  {
    route: 'Home',
    label: 'with quick links',
    // Stored before the screen opens, so the links are there from its first render.
    prepare: ({ dispatch }) => dispatch(storeQuickLinks(quickLinks)),
    shows: 'Boot fitting workshop',
    // The links' names are hidden until this is pressed.
    reveal: ({ press }) => press('Mes services'),
  },
  { route: 'WebView', params: { uri: 'https://example.com', title: 'Absences' }, shows: 'ABSENCES' },
];
