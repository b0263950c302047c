import * as Sentry from '@sentry/react-native';

import { crashReports } from './index';

it('keeps tokens in URLs out of native crash reports', () => {
  crashReports.start({ address: 'https://key@reports.example/1', environment: 'test', extras: {} });
  const options = jest.mocked(Sentry.init).mock.lastCall?.[0];
  const note = { category: 'xhr', data: { url: 'https://a.example/b?token=secret' } };
  expect(options?.beforeBreadcrumb?.(note)).toEqual({ ...note, data: { url: 'https://a.example/b' } });
  expect(options).toHaveProperty('enableNetworkBreadcrumbs', false);
});
