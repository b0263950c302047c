import type { Route } from '../../http/router';

export const notificationsEndpoints: Route[] = [];
