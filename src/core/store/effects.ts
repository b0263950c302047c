import type { Action } from '@reduxjs/toolkit';
import type { END, TakeableChannel, Task } from 'redux-saga';
import * as effects from 'redux-saga/effects';

import { CrashReporter } from '#/core/services/CrashReporter';
import type { RootState } from '#/core/store/state';

/**
 * A saga: a generator that the saga runner drives. Its effects are written with `yield*`, which, unlike
 * a bare `yield`, keeps the type of what comes back.
 *
 * Run a saga whose `finally` block yields as `yield* call(saga)`. After a plain `yield* saga()`, JavaScript
 * resumes a cancelled caller as soon as that block ends.
 */
export type Saga<Result = void> = Generator<unknown, Result, unknown>;

type Outcome<T> = T extends Saga<infer Result> ? Result : Awaited<T>;

function* perform<Result>(effect: unknown): Saga<Result> {
  // redux-saga resumes with the value that the calling effect's signature declares.
  return (yield effect) as Result;
}

export function call<Args extends unknown[], Returned>(
  work: (...args: Args) => Returned,
  ...args: Args
): Saga<Outcome<Returned>> {
  return perform(effects.call(work, ...args));
}

export function select<Args extends unknown[], Value>(
  selector: (state: RootState, ...args: Args) => Value,
  ...args: Args
): Saga<Value> {
  return perform(effects.select(selector, ...args));
}

export function put<A extends Action>(action: A): Saga<A> {
  return perform(effects.put(action));
}

export type ActionCreator<A extends Action> = { type: string; match: (action: unknown) => action is A };
type SinglePattern<A extends Action> = ActionCreator<A> | string;
type Pattern<A extends Action> = SinglePattern<A> | SinglePattern<NoInfer<A>>[];

const typeOf = <A extends Action>(pattern: SinglePattern<A>) =>
  typeof pattern === 'string' ? pattern : pattern.type;

/** A single type stays a string, because redux-saga rebuilds the matchers of a list for every action. */
const typesOf = <A extends Action>(pattern: Pattern<A>) =>
  Array.isArray(pattern) ? pattern.map(typeOf) : typeOf(pattern);

export function take<A extends Action = Action>(pattern: Pattern<A>): Saga<A> {
  return perform(effects.take(typesOf(pattern)));
}

/** The channel's next message, or `END` once it is closed and empty. */
export function takeMaybe<Message>(channel: TakeableChannel<Message>): Saga<Message | END> {
  return perform(effects.takeMaybe(channel));
}

export function delay(milliseconds: number): Saga<true> {
  return perform(effects.delay(milliseconds));
}

/** Starts an attached task: the caller waits for it before it ends, and they are cancelled and fail together. */
export function fork<Args extends unknown[]>(work: (...args: Args) => unknown, ...args: Args): Saga<Task> {
  return perform(effects.fork(work, ...args));
}

/** Starts a detached task, which outlives the caller. */
export function spawn<Args extends unknown[]>(work: (...args: Args) => unknown, ...args: Args): Saga<Task> {
  return perform(effects.spawn(work, ...args));
}

export function join<Result>(task: Task<Result>): Saga<Result> {
  return perform(effects.join(task));
}

export function cancel(tasks: Task | Task[]): Saga {
  return perform(effects.cancel([tasks].flat()));
}

/** In a `finally` block: whether the saga is ending because it was cancelled. */
export function cancelled(): Saga<boolean> {
  return perform(effects.cancelled());
}

/** The first saga to finish wins; the others are cancelled and absent from the result. */
export function race<Sagas extends Record<string, Saga<unknown>>>(
  sagas: Sagas,
): Saga<{ [Name in keyof Sagas]?: Outcome<Sagas[Name]> }> {
  return perform(effects.race(sagas));
}

export function all<Sagas extends readonly Saga<unknown>[]>(
  sagas: [...Sagas],
): Saga<{ [Index in keyof Sagas]: Outcome<Sagas[Index]> }> {
  return perform(effects.all(sagas));
}

/** A saga that runs for the lifetime of the app. */
type Watcher = () => Saga<unknown>;
export type WatcherList = readonly Watcher[];

export const reportSagaFailure = (error: unknown) => {
  console.warn('A saga failed', error);
  CrashReporter.captureException(error);
};

/** Catches errors so that a failing run doesn't kill its watcher. */
export const guarded = <Args extends unknown[]>(saga: (...args: Args) => Saga<unknown>) =>
  function* guardedSaga(...args: Args): Saga {
    try {
      yield* saga(...args);
    } catch (error) {
      reportSagaFailure(error);
    }
  };

/** Runs the saga for every action; runs may overlap. */
export const takeEvery =
  <A extends Action>(pattern: Pattern<A>, saga: (action: A) => Saga<unknown>): Watcher =>
  () =>
    perform(effects.takeEvery(typesOf(pattern), guarded(saga)));

/** Runs the saga for the latest action, cancelling the previous run. */
export const takeLatest =
  <A extends Action>(pattern: Pattern<A>, saga: (action: A) => Saga<unknown>): Watcher =>
  () =>
    perform(effects.takeLatest(typesOf(pattern), guarded(saga)));

/** Runs one saga at a time; an action that arrives meanwhile is ignored. */
export const takeLeading =
  <A extends Action>(pattern: Pattern<A>, saga: (action: A) => Saga<unknown>): Watcher =>
  () =>
    perform(effects.takeLeading(typesOf(pattern), guarded(saga)));

/** Builds a watcher whose runs are grouped by key; `start` decides what an action does to the key's last run. */
const perKey =
  (start: (run: () => Saga, running: Task | undefined) => Saga<Task>) =>
  <A extends Action>(
    pattern: Pattern<A>,
    keyOf: (action: A) => string | number,
    saga: (action: A) => Saga<unknown>,
  ): Watcher =>
  () =>
    fork(function* () {
      const tasks = new Map<string, Task>();
      while (true) {
        const action = yield* take(pattern);
        for (const [key, task] of tasks) if (!task.isRunning()) tasks.delete(key);
        const key = String(keyOf(action));
        tasks.set(key, yield* start(() => guarded(saga)(action), tasks.get(key)));
      }
    });

/** `takeLatest` for each key on its own. */
export const takeLatestPerKey = perKey(function* (run, running) {
  if (running) yield* cancel(running);
  return yield* fork(run);
});

/** `takeLeading` for each key on its own. */
export const takeLeadingPerKey = perKey(function* (run, running) {
  return running ?? (yield* fork(run));
});
