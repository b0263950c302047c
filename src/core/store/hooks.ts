import type { Dispatch, Store, UnknownAction } from '@reduxjs/toolkit';
import { useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';

import { createFlagSelector, type FlagName } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch = useDispatch.withTypes<Dispatch<UnknownAction>>();
export const useAppStore = useStore.withTypes<Store<RootState, UnknownAction>>();

/** A flag that was never set reads as false. */
export const useFlag = (name: FlagName) => useAppSelector(createFlagSelector(name));

/** Selects with this component's own instance of a generator's selector. `props` may be a new object each render. */
export const useGeneratedSelector = <Props, Result>(
  generator: () => (state: RootState, props: Props) => Result,
  props: NoInfer<Props>,
  isEqual?: (before: Result, after: Result) => boolean,
) => {
  const [selector] = useState(generator);
  return useAppSelector(state => selector(state, props), isEqual);
};
