import type { Route } from '../../http/router';

export const catalogEndpoints: Route[] = [];
