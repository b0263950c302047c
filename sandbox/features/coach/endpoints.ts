import type { Route } from '../../http/router';

export const coachEndpoints: Route[] = [];
