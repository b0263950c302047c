import type { RouteSample } from '../types';

export const samples: RouteSample[] = [{ route: 'LegalDocuments' }];
