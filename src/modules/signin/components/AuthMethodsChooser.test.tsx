import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { appCustomization } from '#/core/config/appCustomization';
import { permissions } from '#/core/services/Permissions';
import { fetchCompanyAuthInfos } from '#/core/session/authActions';
import { currentScreenSelector } from '#/core/session/authenticationSelectors';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_SCREENS } from '#/core/session/constants';
import { storeFlag } from '#/core/store/flags';

import { startStore } from '../../../../tests/unit/runningStore';

import { AuthMethodsChooser } from './AuthMethodsChooser';

const askForCamera = jest.spyOn(permissions, 'requestCameraPermission').mockResolvedValue(true);

const show = async (methods: string[] = []) => {
  Object.assign(AuthSession, { subdomain: methods.length > 0 ? 'tindral' : null, allowed_auths: methods });
  const running = startStore();
  render(
    <Provider store={running.store}>
      <AuthMethodsChooser />
    </Provider>,
  );
  await act(async () => {});
  return running;
};

const buttons = () => screen.queryAllByRole('button').map(button => button.props.accessibilityLabel);

it('offers what the company allows', async () => {
  await show(['normal', 'sso']);
  expect(buttons()).toEqual(['Single sign-on', 'Login and password']);
  await show(['sso']);
  expect(buttons()).toEqual(['Single sign-on']);
  expect(askForCamera).not.toHaveBeenCalled();
});

describe('in a white-label build', () => {
  beforeEach(() => {
    jest.replaceProperty(appCustomization, 'app', { ...appCustomization.app, whiteLabel: true });
  });
  afterEach(() => jest.restoreAllMocks());

  it('fetches the company first, and again after a failure', async () => {
    const { store, sent } = await show();
    expect(screen.getByText('Loading...')).toBeTruthy();
    expect(sent(fetchCompanyAuthInfos)).toHaveLength(1);

    act(() => {
      store.dispatch(storeFlag('COMPANY_AUTH_INFOS_ERROR', true));
      store.dispatch(storeFlag('COMPANY_AUTH_INFOS_LOADING', false));
    });
    expect(screen.getByText('An Internet connection is required to log in.')).toBeTruthy();
    fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
    expect(sent(fetchCompanyAuthInfos)).toHaveLength(2);
  });

  it('offers the QR code, and only the methods that the build enables', async () => {
    jest.spyOn(permissions, 'requestCameraPermission').mockResolvedValue(true);
    const { store } = await show(['normal']);
    expect(buttons()).toEqual(['Login and password', 'Scan a QR code']);
    fireEvent.press(screen.getByRole('button', { name: 'Scan a QR code' }));
    expect(currentScreenSelector(store.getState())).toBe(AUTH_SCREENS.QRCODE_STATE);

    const { login } = appCustomization.modules;
    jest.replaceProperty(login, 'displayClassicAuthButton', false);
    jest.replaceProperty(login, 'displayQRCodeButton', false);
    await show(['normal']);
    expect(buttons()).toEqual([]);
  });
});
