import type { Route } from '../../http/router';

export const objectivesEndpoints: Route[] = [];
