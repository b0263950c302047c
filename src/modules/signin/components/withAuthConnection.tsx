import { type ComponentType, useEffect, useRef } from 'react';

import { goBack, handleLoginState, type LoginState, setCurrentScreen } from '#/core/session/authActions';
import type { AuthScreen } from '#/core/session/constants';
import { useAppDispatch } from '#/core/store/hooks';

export interface AuthConnection {
  handleLoginState: (login: LoginState) => void;
  setCurrentScreen: (screen: AuthScreen | null) => void;
  goBack: () => void;
}

/** Provides the sign-in page's actions. Tokens that arrive after unmount are ignored. */
export function withAuthConnection<Props extends object>(View: ComponentType<Props & AuthConnection>) {
  return function WithAuthConnection(props: Props) {
    const dispatch = useAppDispatch();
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
        handleLoginState={login => {
          if (!hasLeft.current) dispatch(handleLoginState(login));
        }}
        setCurrentScreen={screen => dispatch(setCurrentScreen(screen))}
        goBack={() => dispatch(goBack())}
      />
    );
  };
}
