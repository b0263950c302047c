import type { Route } from '../../http/router';

export const pathsEndpoints: Route[] = [];
