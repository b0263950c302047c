import type { UnknownAction } from '@reduxjs/toolkit';

import { type Saga, put } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';

export type FlagValue = boolean | string | undefined;
type FlagsState = Record<string, FlagValue>;
type FlagAction = UnknownAction & { payload?: { value?: FlagValue } };

const FLAG_TYPE =
  /_(LOADING|REFRESHING|ERROR|TRACKING|SHOWING|INVALID_TYPE|DISPLAYED|LOADED|HAS_ACCESS|DOWNLOADING|UNAVAILABLE|SHARING)/;

/** The words may stand anywhere in a type, so that a few actions of the features leave an entry as well. */
const isFlag = (action: UnknownAction): action is FlagAction => FLAG_TYPE.test(action.type);

export const flagsReducer = (state: FlagsState = {}, action: UnknownAction): FlagsState =>
  isFlag(action) ? { ...state, [action.type]: action.payload?.value } : state;

/** The one way to write a flag. */
export const storeFlag = (type: string, value: FlagValue) => ({ type, payload: { value } });

/** The flag stands while the saga runs, and falls with it however it ends. */
export function* withFlag(flag: string, saga: Saga): Saga {
  yield* put(storeFlag(flag, true));
  try {
    yield* saga;
  } finally {
    yield* put(storeFlag(flag, false));
  }
}

export const flagsSelector = (state: RootState) => state.flags;

/** A selector of one flag, which reads as `defaultValue` as long as nothing is stored under its name. */
export function createFlagSelector<Value extends FlagValue = boolean>(
  name: string,
  defaultValue: Value,
): (state: RootState) => Value;
export function createFlagSelector(name: string): (state: RootState) => boolean;
export function createFlagSelector(name: string, defaultValue: FlagValue = false) {
  return (state: RootState) => state.flags[name] ?? defaultValue;
}

/** From the launch until the first screen may be shown; a new store belongs to an application that starts. */
export const isStartingSelector = createFlagSelector('APP_DISPATCH_LOADING', true);
