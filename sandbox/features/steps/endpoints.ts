import type { Route } from '../../http/router';

export const stepsEndpoints: Route[] = [];
