import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { AuthSession } from '#/core/session/AuthSession';
import { device } from '#/platform/device';

import { startStore } from '../../../../tests/unit/runningStore';

import { SSOScreen } from './SSOScreen';

const isIos = device.system === 'ios';

async function openProvider() {
  AuthSession.front_url = 'https://campus.example';
  render(
    <Provider store={startStore().store}>
      <NavigationContainer>
        <SSOScreen />
      </NavigationContainer>
    </Provider>,
  );
  return screen.findByLabelText('Single sign-on');
}

it.each([
  ['says why the sign-in was refused', false],
  ['fails to load', true],
])('covers the return page until it %s', async (_end, hasFailed) => {
  const page = await openProvider();
  const report = (event: string, details: object) =>
    fireEvent(page, event, {
      nativeEvent: { url: 'https://campus.example/SigninSaml/mobile', ...details },
      persist() {},
      isDefaultPrevented: () => false,
    });

  // iOS reports the form before it is sent, Android the page once it arrives.
  report('loadingStart', isIos ? { loading: false, navigationType: 'formsubmit' } : { loading: true });
  expect(page).not.toBeVisible();
  // On iOS, a page that fails never finishes.
  if (!hasFailed || !isIos) report('loadingFinish', { loading: false });
  if (hasFailed) report('loadingError', { code: -1 });
  expect(page).toBeVisible();
});
