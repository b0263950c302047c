import type { Route } from '../../http/router';

export const dashboardEndpoints: Route[] = [];
