/*
 * Samples of the legal documents, with and without any.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'LegalDocuments', shows: 'Training program' },
  { route: 'LegalDocuments', label: 'empty', username: 'newcomer' },
];
