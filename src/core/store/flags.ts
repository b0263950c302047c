import type { UnknownAction } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';

export type FlagValue = boolean | string | undefined;
export type FlagsState = Record<string, FlagValue>;

const FLAG_TYPE =
  /_(LOADING|REFRESHING|ERROR|TRACKING|SHOWING|INVALID_TYPE|DISPLAYED|LOADED|HAS_ACCESS|DOWNLOADING|UNAVAILABLE|SHARING)/;

const flagValue = ({ payload }: UnknownAction): FlagValue =>
  typeof payload === 'object' && payload !== null && 'value' in payload
    ? (payload.value as FlagValue)
    : undefined;

export const flagsReducer = (state: FlagsState = {}, action: UnknownAction): FlagsState =>
  FLAG_TYPE.test(action.type) ? { ...state, [action.type]: flagValue(action) } : state;

/** The one way to write a flag. */
export const storeFlag = (type: string, value: FlagValue) => ({ type, payload: { value } });

export const flagsSelector = (state: RootState) => state.flags;

/** A selector of one flag, which reads as `defaultValue` as long as nothing is stored under its name. */
export function createFlagSelector<Value extends FlagValue = boolean>(
  name: string,
  defaultValue: Value,
): (state: RootState) => Value;
export function createFlagSelector(name: string): (state: RootState) => boolean;
export function createFlagSelector(name: string, defaultValue: FlagValue = false) {
  return (state: RootState) => (name in state.flags ? state.flags[name] : defaultValue);
}
