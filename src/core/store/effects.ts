import type { Action } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import * as saga from 'redux-saga/effects';

import { CrashReporter } from '#/core/services/CrashReporter';
import type { RootState } from '#/core/store/state';

/**
 * A flow: a generator that the flow runner drives. Its effects are written with `yield*`, which, unlike
 * a bare `yield`, keeps the type of what comes back.
 */
export type Flow<Result = void> = Generator<unknown, Result, unknown>;

type Outcome<T> = T extends Flow<infer Result> ? Result : Awaited<T>;

function* perform<Result>(effect: unknown): Flow<Result> {
  // The runner answers each effect with the value that the effect's own function describes.
  return (yield effect) as Result;
}

export function call<Args extends unknown[], Returned>(
  work: (...args: Args) => Returned,
  ...args: Args
): Flow<Outcome<Returned>> {
  return perform(saga.call(work, ...args));
}

export function select<Args extends unknown[], Value>(
  selector: (state: RootState, ...args: Args) => Value,
  ...args: Args
): Flow<Value> {
  return perform(saga.select(selector, ...args));
}

export function put<A extends Action>(action: A): Flow<A> {
  return perform(saga.put(action));
}

type ActionCreator<A extends Action> = { type: string; match: (action: unknown) => action is A };
type Pattern<A extends Action> = ActionCreator<A> | string | readonly string[];

const typeOf = <A extends Action>(pattern: Pattern<A>): string | string[] => {
  if (typeof pattern === 'string') return pattern;
  return 'match' in pattern ? pattern.type : [...pattern];
};

export function take<A extends Action = Action>(pattern: Pattern<A>): Flow<A> {
  return perform(saga.take(typeOf(pattern)));
}

export function delay(milliseconds: number): Flow<true> {
  return perform(saga.delay(milliseconds));
}

export function spawn<Args extends unknown[]>(work: (...args: Args) => unknown, ...args: Args): Flow<Task> {
  return perform(saga.spawn(work, ...args));
}

export function join<Result>(task: Task<Result>): Flow<Result> {
  return perform(saga.join(task));
}

/** The first flow to end wins; the others are cancelled and absent from the result. */
export function race<Flows extends Record<string, Flow<unknown>>>(
  flows: Flows,
): Flow<{ [Name in keyof Flows]?: Outcome<Flows[Name]> }> {
  return perform(saga.race(flows));
}

export function all<Flows extends readonly Flow<unknown>[]>(
  flows: [...Flows],
): Flow<{ [Index in keyof Flows]: Outcome<Flows[Index]> }> {
  return perform(saga.all(flows));
}

/** One entry of a watcher list: a flow that runs as long as the application. */
export type Watcher = () => Flow<unknown>;
export type WatcherList = readonly Watcher[];

export const reportFlowFailure = (error: unknown) => {
  console.warn('A flow failed', error);
  CrashReporter.captureException(error);
};

/** A failure ends the one run that it happened in, never the watcher that started it. */
export const guarded = <Args extends unknown[]>(flow: (...args: Args) => Flow<unknown>) =>
  function* guardedFlow(...args: Args): Flow {
    try {
      yield* flow(...args);
    } catch (error) {
      reportFlowFailure(error);
    }
  };

/** Runs the flow for every occurrence; runs may overlap. */
export const takeEvery =
  <A extends Action>(pattern: Pattern<A>, flow: (action: A) => Flow<unknown>): Watcher =>
  () =>
    perform(saga.takeEvery(typeOf(pattern), guarded(flow)));

/** Runs the flow for the latest occurrence only; a run that is still going is cancelled. */
export const takeLatest =
  <A extends Action>(pattern: Pattern<A>, flow: (action: A) => Flow<unknown>): Watcher =>
  () =>
    perform(saga.takeLatest(typeOf(pattern), guarded(flow)));
