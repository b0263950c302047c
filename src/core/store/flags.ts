import type { UnknownAction } from '@reduxjs/toolkit';

import { rememberSession } from '#/core/session/AuthSession';
import { call, cancelled, join, put, type Saga, spawn } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';

type FlagValue = boolean | string | undefined;
type FlagsState = Record<string, FlagValue>;
type FlagAction = UnknownAction & { payload?: { value?: FlagValue } };

const FLAG_WORDS = [
  'LOADING',
  'REFRESHING',
  'ERROR',
  'TRACKING',
  'SHOWING',
  'INVALID_TYPE',
  'DISPLAYED',
  'LOADED',
  'HAS_ACCESS',
  'DOWNLOADING',
  'UNAVAILABLE',
  'SHARING',
] as const;

/** The reducer only stores names that contain one of the flag words after an underscore. */
export type FlagName = `${string}_${(typeof FLAG_WORDS)[number]}${string}`;

const FLAG_TYPE = new RegExp(`_(${FLAG_WORDS.join('|')})`);

/** The words match anywhere in an action type, so a few ordinary actions also create an entry. */
const isFlag = (action: UnknownAction): action is FlagAction => FLAG_TYPE.test(action.type);

export const flagsReducer = (state: FlagsState = {}, action: UnknownAction): FlagsState =>
  isFlag(action) ? { ...state, [action.type]: action.payload?.value } : state;

export const storeFlag = (type: FlagName, value: FlagValue) => ({ type, payload: { value } });

/** The `withFlag` runs in progress. Those left over from an earlier session no longer hold their flag. */
const holders = new Set<{ flag: FlagName; isSameSession: () => boolean }>();

function* clearUnlessHeld(flag: FlagName): Saga {
  const isHeld = [...holders].some(holder => holder.flag === flag && holder.isSameSession());
  if (!isHeld) yield* put(storeFlag(flag, false));
}

/** Waits a microtask, so that the run replacing a cancelled one can take the flag over without a flicker. */
function* clearAfterCancel(flag: FlagName): Saga {
  yield* call(() => Promise.resolve());
  yield* clearUnlessHeld(flag);
}

function* holdFlag<Result>(flag: FlagName, saga: Saga<Result>): Saga<Result> {
  const holder = { flag, isSameSession: rememberSession() };
  holders.add(holder);
  try {
    yield* put(storeFlag(flag, true));
    return yield* saga;
  } finally {
    holders.delete(holder);
    if (yield* cancelled()) yield* spawn(clearAfterCancel, flag);
    else yield* clearUnlessHeld(flag);
  }
}

/** Sets the flag while the saga runs; clears it when the last such run returns, throws or is cancelled. */
export const withFlag = <Result>(flag: FlagName, saga: Saga<Result>): Saga<Result> =>
  call(holdFlag<Result>, flag, saga);

function* waitForDetached(errorFlag: FlagName, load: () => Saga<boolean>): Saga {
  const canBeShown = yield* join<boolean>(yield* spawn(load));
  yield* put(storeFlag(errorFlag, !canBeShown));
}

/**
 * For screens that use the same flags whichever record they show. Call it from `takeLatest`: then only the latest
 * load holds the flags. An earlier load runs on and stores its response, but cannot block or fail the record opened
 * since. `load` returns whether there is something to show.
 */
export const withSharedFlags = (
  { loading, error }: Record<'loading' | 'error', FlagName>,
  load: () => Saga<boolean>,
): Saga => withFlag(loading, waitForDetached(error, load));

export const flagsSelector = (state: RootState) => state.flags;

/** Creates a selector for one flag, which returns `defaultValue` until the flag is set. */
export function createFlagSelector<Value extends FlagValue = boolean>(
  name: FlagName,
  defaultValue: Value,
): (state: RootState) => Value;
export function createFlagSelector(name: FlagName): (state: RootState) => boolean;
export function createFlagSelector(name: FlagName, defaultValue: FlagValue = false) {
  return (state: RootState) => flagsSelector(state)[name] ?? defaultValue;
}

/** True from launch until the first screen can be shown. Defaults to true in a new store. */
export const isStartingSelector = createFlagSelector('APP_DISPATCH_LOADING', true);
