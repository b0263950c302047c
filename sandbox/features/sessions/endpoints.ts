import type { Route } from '../../http/router';

export const sessionsEndpoints: Route[] = [];
