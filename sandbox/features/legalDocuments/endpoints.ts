import type { Route } from '../../http/router';

export const legalDocumentsEndpoints: Route[] = [];
