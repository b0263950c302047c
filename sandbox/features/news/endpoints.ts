import type { Route } from '../../http/router';

export const newsEndpoints: Route[] = [];
