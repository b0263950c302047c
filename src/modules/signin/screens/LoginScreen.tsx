import { useEffect, useLayoutEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { goBack, setCurrentScreen } from '#/core/session/authActions';
import {
  currentScreenSelector,
  initialScreenSelector,
  showBackButtonSelector,
} from '#/core/session/authenticationSelectors';
import { AUTH_SCREENS } from '#/core/session/constants';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useBackPress } from '#/kit/dialogs/useBackPress';
import { clearCustomizations } from '#/kit/theme/customization';

import { AuthLayout } from '../components/AuthLayout';
import { AuthMethodsChooser } from '../components/AuthMethodsChooser';
import { ClassicLoginForm } from '../components/ClassicLoginForm';
import { CompanyQuestion } from '../components/CompanyQuestion';
import { HelpPopup } from '../components/HelpPopup';
import { QrCodeLogin } from '../components/QrCodeLogin';
import { SignUpConfirmation } from '../components/SignUpConfirmation';

const { INPUT_STATE, AUTH_STATE, CLASSIC_AUTH_STATE, REGISTRATION_STATE, QRCODE_STATE, CONFIRM_EMAIL_STATE } =
  AUTH_SCREENS;

/** Resets the page to its first step on mount. Returns false until that has happened. */
const useFirstStep = () => {
  const dispatch = useAppDispatch();
  const storedScreen = useAppSelector(state => state.authentication.currentScreen);
  const [isReset, setIsReset] = useState(storedScreen === null);
  if (!isReset && storedScreen === null) setIsReset(true);

  useLayoutEffect(() => {
    dispatch(setCurrentScreen(null));
  }, [dispatch]);
  return isReset;
};

export function LoginScreen() {
  const dispatch = useAppDispatch();
  const currentScreen = useAppSelector(currentScreenSelector);
  const showBackButton = useAppSelector(showBackButtonSelector);
  const [isHelpShown, setIsHelpShown] = useState(false);
  const isReset = useFirstStep();
  useBackPress(currentScreen !== initialScreenSelector(), () => dispatch(goBack()));

  useEffect(() => {
    // The next company may differ from the previous one.
    if (currentScreen === INPUT_STATE) dispatch(clearCustomizations());
  }, [dispatch, currentScreen]);

  const showHelp = () => {
    // An iPhone's keyboard would cover the dialog's button.
    Keyboard.dismiss();
    setIsHelpShown(true);
  };
  const renderBody = () => {
    switch (currentScreen) {
      case INPUT_STATE:
      case REGISTRATION_STATE:
        return <CompanyQuestion />;
      case AUTH_STATE:
        return <AuthMethodsChooser />;
      case CLASSIC_AUTH_STATE:
        return <ClassicLoginForm displayHelpPopup={showHelp} />;
      case QRCODE_STATE:
        return <QrCodeLogin />;
      case CONFIRM_EMAIL_STATE:
        return <SignUpConfirmation />;
    }
  };

  return (
    <>
      <AuthLayout animateLogo showBackButton={isReset && showBackButton} goBack={() => dispatch(goBack())}>
        {isReset && renderBody()}
      </AuthLayout>
      <HelpPopup show={isHelpShown} onClose={() => setIsHelpShown(false)} />
    </>
  );
}
