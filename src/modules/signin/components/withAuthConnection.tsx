import { type ComponentType, useEffect, useRef } from 'react';

import { goBack, handleLoginState, type LoginState, setCurrentScreen } from '#/core/session/authActions';
import type { AuthScreen } from '#/core/session/constants';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';

export interface AuthConnection {
  isConnected: boolean;
  handleLoginState: (login: LoginState) => void;
  setCurrentScreen: (screen: AuthScreen | null) => void;
  goBack: () => void;
}

/**
 * Provides back and sign-in handlers and the connection state. A response that arrives after unmount is
 * ignored.
 */
export function withAuthConnection<Props extends object>(View: ComponentType<Props & AuthConnection>) {
  return function WithAuthConnection(props: Props) {
    const dispatch = useAppDispatch();
    const isConnected = useAppSelector(isConnectedSelector);
    const hasLeft = useRef(false);
    useEffect(() => {
      hasLeft.current = false;
      return () => {
        hasLeft.current = true;
      };
    }, []);

    return (
      <View
        {...props}
        isConnected={isConnected}
        handleLoginState={login => {
          if (!hasLeft.current) dispatch(handleLoginState(login));
        }}
        setCurrentScreen={screen => dispatch(setCurrentScreen(screen))}
        goBack={() => dispatch(goBack())}
      />
    );
  };
}
