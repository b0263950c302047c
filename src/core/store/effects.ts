import type { Action } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import * as effects from 'redux-saga/effects';

import { CrashReporter } from '#/core/services/CrashReporter';
import type { RootState } from '#/core/store/state';

/**
 * A saga: a generator that the saga runner drives. Its effects are written with `yield*`, which, unlike
 * a bare `yield`, keeps the type of what comes back.
 */
export type Saga<Result = void> = Generator<unknown, Result, unknown>;

type Outcome<T> = T extends Saga<infer Result> ? Result : Awaited<T>;

function* perform<Result>(effect: unknown): Saga<Result> {
  // The runner answers each effect with the value that the effect's own function describes.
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

type ActionCreator<A extends Action> = { type: string; match: (action: unknown) => action is A };
type Pattern<A extends Action> = ActionCreator<A> | string | readonly string[];

const typeOf = <A extends Action>(pattern: Pattern<A>): string | string[] => {
  if (typeof pattern === 'string') return pattern;
  return 'match' in pattern ? pattern.type : [...pattern];
};

export function take<A extends Action = Action>(pattern: Pattern<A>): Saga<A> {
  return perform(effects.take(typeOf(pattern)));
}

export function delay(milliseconds: number): Saga<true> {
  return perform(effects.delay(milliseconds));
}

export function spawn<Args extends unknown[]>(work: (...args: Args) => unknown, ...args: Args): Saga<Task> {
  return perform(effects.spawn(work, ...args));
}

export function join<Result>(task: Task<Result>): Saga<Result> {
  return perform(effects.join(task));
}

/** The first saga to end wins; the others are cancelled and absent from the result. */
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

/** One entry of a watcher list: a saga that runs as long as the application. */
export type Watcher = () => Saga<unknown>;
export type WatcherList = readonly Watcher[];

export const reportSagaFailure = (error: unknown) => {
  console.warn('A saga failed', error);
  CrashReporter.captureException(error);
};

/** A failure ends the one run that it happened in, never the watcher that started it. */
export const guarded = <Args extends unknown[]>(saga: (...args: Args) => Saga<unknown>) =>
  function* guardedSaga(...args: Args): Saga {
    try {
      yield* saga(...args);
    } catch (error) {
      reportSagaFailure(error);
    }
  };

/** Runs the saga for every occurrence; runs may overlap. */
export const takeEvery =
  <A extends Action>(pattern: Pattern<A>, saga: (action: A) => Saga<unknown>): Watcher =>
  () =>
    perform(effects.takeEvery(typeOf(pattern), guarded(saga)));

/** Runs the saga for the latest occurrence only; a run that is still going is cancelled. */
export const takeLatest =
  <A extends Action>(pattern: Pattern<A>, saga: (action: A) => Saga<unknown>): Watcher =>
  () =>
    perform(effects.takeLatest(typeOf(pattern), guarded(saga)));
