import type { UnknownAction } from '@reduxjs/toolkit';

import { rootReducer } from '#/root/store/rootReducer';

/** The state after the given actions. */
export const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'init' }));
