import type { Route } from '../../http/router';

export const evaluationsEndpoints: Route[] = [];
