import type { Action } from '@reduxjs/toolkit';

import { type ActionCreator, call, cancel, fork, put, type Saga, take } from '#/core/store/effects';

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

/**
 * Runs a request and returns its response with the `changes` dispatched meanwhile, which it may not contain yet. If
 * another request has repeated a change, only the repetition counts. Otherwise, the repetitions would double with each
 * overlapping request.
 */
export const requestWithChanges = <Response, Changes extends Action[]>(
  types: { [Index in keyof Changes]: ActionCreator<Changes[Index]> },
  request: Saga<Response>,
): Saga<{ response: Response; changes: Changes[number][] }> =>
  // Run with `call`, so that a failed request also ends the collector.
  call(function* () {
    const changes = new Set<Changes[number]>();
    const collector = yield* fork(function* (): Saga {
      while (true) {
        const change = yield* take<Changes[number]>(types);
        changes.delete(change);
        changes.add(change);
      }
    });
    const response = yield* request;
    yield* cancel(collector);
    return { response, changes: [...changes] };
  });

/** Runs a saga that requests and stores data, then repeats the changes that were dispatched meanwhile. */
export function* repeatChanges<Result>(types: ActionCreator<Action>[], saga: Saga<Result>): Saga<Result> {
  const { response, changes } = yield* requestWithChanges(types, saga);
  for (const change of changes) yield* put(change);
  return response;
}
