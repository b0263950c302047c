import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { AuthSession } from '#/core/session/AuthSession';

import { startStore } from '../../../../tests/unit/runningStore';

import { SSOScreen } from './SSOScreen';

it.each(['error', 'httpError'])('uncovers the return page after its "%s" event', async failure => {
  AuthSession.front_url = 'https://campus.example';
  render(
    <Provider store={startStore().store}>
      <NavigationContainer>
        <SSOScreen />
      </NavigationContainer>
    </Provider>,
  );
  const page = await screen.findByLabelText('Single sign-on');
  const reachReturnPage = () =>
    fireEvent(page, 'navigationStateChange', { url: 'https://campus.example/SigninSaml/mobile' });

  reachReturnPage();
  expect(page).not.toBeVisible();
  fireEvent(page, failure);
  // Android reports the URL again once the error page has loaded.
  reachReturnPage();
  expect(page).toBeVisible();
});
