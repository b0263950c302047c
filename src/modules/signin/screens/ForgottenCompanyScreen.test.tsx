import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ApiClient } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';

import { startStore } from '../../../../tests/unit/runningStore';

import { ForgottenCompanyScreen } from './ForgottenCompanyScreen';

it.each([
  ['email_sent', async () => ['tindral']],
  ['company_not_found', async () => []],
  ['something_went_wrong', () => Promise.reject(new TypeError('Network request failed'))],
] as const)('answers "%s"', async (key, reply) => {
  const send = jest.spyOn(ApiClient, 'sendWithoutToken').mockImplementation(reply);
  render(
    <Provider store={startStore().store}>
      <ForgottenCompanyScreen />
    </Provider>,
  );
  const button = screen.getByRole('button', { name: 'Send' });
  fireEvent.press(button);
  expect(send).not.toHaveBeenCalled();
  fireEvent.changeText(screen.getByPlaceholderText('Login'), 'maya ');
  fireEvent.press(button);
  expect(await screen.findByText(i18n.t(key))).toBeTruthy();
  expect(send.mock.calls[0]?.[1]).toMatch(/username=maya$/);
  send.mockReset();
});
