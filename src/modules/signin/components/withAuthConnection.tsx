import { bindActionCreators } from '@reduxjs/toolkit';
import { type ComponentType, useMemo } from 'react';

import { goBack, handleLoginState, setCurrentScreen } from '#/core/session/authActions';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';

const actions = { handleLoginState, setCurrentScreen, goBack };

export type AuthConnection = typeof actions & { isConnected: boolean };

/** Gives a view the way back, the way on, and whether there is a connection. */
export function withAuthConnection<Props extends object>(View: ComponentType<Props & AuthConnection>) {
  return function WithAuthConnection(props: Props) {
    const dispatch = useAppDispatch();
    const isConnected = useAppSelector(isConnectedSelector);
    const boundActions = useMemo(() => bindActionCreators(actions, dispatch), [dispatch]);
    return <View {...props} {...boundActions} isConnected={isConnected} />;
  };
}
