import type { Route } from '../../http/router';

export const skillsEndpoints: Route[] = [];
