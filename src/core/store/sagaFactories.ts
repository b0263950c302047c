import { type Action, createAction } from '@reduxjs/toolkit';

import { isConnectedSelector } from '#/core/store/connection';
import { call, type Saga, select } from '#/core/store/effects';
import { getPersistor } from '#/core/store/store';
import { appState } from '#/platform/appState';

/** An action creator for one member of a family of actions, told apart by the screen they serve. */
export const actionGenerator = <Payload extends object>(type: string, screen: string) =>
  createAction(`${type}:${screen}`, (payload: Partial<Payload> = {}) => ({ payload }));

export type QueueableAction = Action & { meta?: { queueIfOffline?: boolean; skipOptimist?: boolean } };

/**
 * Makes a saga keep out of the way while offline: the offline queue dispatches a copy of the action once
 * the device is online again, and the saga runs on that copy.
 */
export const offlineSagaGenerator = <A extends QueueableAction>(
  saga: (action: A) => Saga<unknown>,
  onlyOnline = true,
) =>
  function* offlineAwareSaga(action: A): Saga {
    const isReplay = action.meta?.skipOptimist === true;
    if (onlyOnline && !isReplay && !(yield* select(isConnectedSelector))) return;

    yield* saga(action);

    // The system may end an application in the background at any moment: keep what the replay did.
    const persistor = getPersistor();
    if (isReplay && persistor && appState.current() !== 'active') yield* call(persistor.flush);
  };
