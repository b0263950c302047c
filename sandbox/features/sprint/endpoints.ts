import type { Route } from '../../http/router';

export const sprintEndpoints: Route[] = [];
