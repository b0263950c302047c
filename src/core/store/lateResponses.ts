import type { Action } from '@reduxjs/toolkit';

import { type ActionCreator, call, cancel, fork, type Saga, take } from '#/core/store/effects';

/** Requests are numbered, so that a late response does not replace what a later request has stored. */
let requestCount = 0;
const lastStored = new Map<string, number>();

/**
 * Call it before a request. The returned function tells whether the response may still replace a stored record, and
 * from then on refuses the responses to earlier requests. A record is named by any unique text, like "step 10101".
 */
export const rememberRequest = () => {
  requestCount += 1;
  const number = requestCount;
  return (record: string) => {
    if (number < (lastStored.get(record) ?? 0)) return false;
    lastStored.set(record, number);
    return true;
  };
};

function* collect(types: readonly ActionCreator<Action>[], actions: Action[]): Saga {
  while (true) actions.push(yield* take(types));
}

/** Runs a request and returns its response with the `changes` dispatched meanwhile, which it may not contain yet. */
export const requestWithChanges = <Response>(
  changeTypes: readonly ActionCreator<Action>[],
  request: Saga<Response>,
): Saga<{ response: Response; changes: Action[] }> =>
  call(function* () {
    const changes: Action[] = [];
    const collector = yield* fork(collect, changeTypes, changes);
    const response = yield* request;
    yield* cancel(collector);
    return { response, changes };
  });
