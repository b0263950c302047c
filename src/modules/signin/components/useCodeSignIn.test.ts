import { act, renderHook } from '@testing-library/react-native';

import { ApiClient } from '#/core/api/ApiClient';
import { ToastService } from '#/core/services/ToastService';

import { useCodeSignIn } from './useCodeSignIn';

it("repeats a code's error while it is in view, one message at a time", async () => {
  const tokens = { access_token: 'a', refresh_token: 'r', subdomain: 'tindral' };
  const exchange = jest.spyOn(ApiClient, 'sendWithoutToken').mockResolvedValue(tokens);
  const admit = jest.spyOn(ApiClient, 'canConnect').mockResolvedValue('NOT_ALLOWED_IP');
  const shown = jest.spyOn(ToastService, 'showError');
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
  const handleLoginState = jest.fn();
  const { result } = renderHook(() => useCodeSignIn(handleLoginState));

  /** The code is in view at that moment. */
  const see = async (text: string, time: number) => {
    clock.mockReturnValue(time);
    await act(() => Promise.all([result.current.read(text), result.current.read(text)]));
  };
  await see('hello', 0);
  await see('hello', 1000);
  await see('token=1', 1100);
  await see('token=1', 3000);
  expect(exchange).toHaveBeenCalledTimes(1);
  exchange.mockRejectedValueOnce(new TypeError('Network request failed'));
  admit.mockResolvedValue(tokens);
  await see('token=2', 4000);
  expect(handleLoginState).not.toHaveBeenCalled();
  await see('token=2', 6000);
  await see('token=2', 8000);

  expect(shown.mock.calls.flat()).toEqual([
    'Invalid QR code',
    'You are not allowed to log in',
    'You are not allowed to log in',
    'Something went wrong, please try again later',
  ]);
  expect(handleLoginState.mock.calls).toEqual([
    [
      {
        accessToken: 'a',
        refreshToken: 'r',
        subdomain: 'tindral',
        frontUrl: null,
        method: 'QRCode',
        server: 'aws',
      },
    ],
  ]);
});
