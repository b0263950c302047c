import type { Route } from '../../http/router';

export const scormEndpoints: Route[] = [];
