import { type Action, createAction } from '@reduxjs/toolkit';

import { isConnectedSelector } from '#/core/store/connection';
import { call, type Flow, select } from '#/core/store/effects';
import { getPersistor } from '#/core/store/store';
import { appState } from '#/platform/appState';

/** An action creator for one member of a family of actions, told apart by the screen they serve. */
export const actionGenerator = <Payload extends object>(type: string, screen: string) =>
  createAction(`${type}:${screen}`, (payload: Partial<Payload> = {}) => ({ payload }));

export type QueueableAction = Action & { meta?: { queueIfOffline?: boolean; skipOptimist?: boolean } };

/**
 * Makes a flow keep out of the way while offline: the offline queue dispatches a copy of the action once
 * the device is online again, and the flow runs on that copy.
 */
export const offlineSagaGenerator = <A extends QueueableAction>(
  flow: (action: A) => Flow<unknown>,
  onlyOnline = true,
) =>
  function* offlineAwareFlow(action: A): Flow {
    const isReplay = action.meta?.skipOptimist === true;
    if (onlyOnline && !isReplay && !(yield* select(isConnectedSelector))) return;

    yield* flow(action);

    // The system may end an application in the background at any moment: keep what the replay did.
    const persistor = getPersistor();
    if (isReplay && persistor && appState.current() !== 'active') yield* call(persistor.flush);
  };
