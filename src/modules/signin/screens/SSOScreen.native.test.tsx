import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import NativeWebView from 'react-native-webview/lib/NativeRNCWebViewModule';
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

it('loads web pages and their frames, and hands links to other apps to the system', async () => {
  // Both systems say so about apps that the manifest doesn't list.
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const openUrl = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No app'));
  const page = await openProvider();
  const mayLoad = (url: string, isTopFrame?: boolean) => {
    fireEvent(page, 'shouldStartLoadWithRequest', { nativeEvent: { url, isTopFrame, lockIdentifier: 1 } });
    return jest.mocked(NativeWebView.shouldStartLoadWithLockIdentifier).mock.lastCall?.[0];
  };
  expect(mayLoad('https://id.example/login')).toBe(true);
  expect(['about:srcdoc', 'blob:https://id.example/1'].map(url => mayLoad(url, false))).toEqual([true, true]);
  expect(openUrl).not.toHaveBeenCalled();

  expect(mayLoad('other-app://', false)).toBe(false);
  expect(openUrl).not.toHaveBeenCalled();
  expect(mayLoad('authenticator://sign-in?id=1#2')).toBe(false);
  expect(mayLoad('intent://sign-in?id=1#Intent;package=com.example;scheme=authenticator;end')).toBe(false);
  expect(openUrl.mock.calls.flat()).toEqual([
    'authenticator://sign-in?id=1#2',
    'authenticator://sign-in?id=1',
  ]);
});
