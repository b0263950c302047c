import type { Route } from '../../http/router';

export const quizEndpoints: Route[] = [];
