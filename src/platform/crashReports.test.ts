import { cleanReport } from './crashReports.shared';

it('keeps the tokens in the addresses of requests out of a report', () => {
  const report = {
    message: 'Failed',
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: 'https://example.com/documents/1?token=secret' } },
      { category: 'http', data: { url: 'https://example.com/a', 'http.query': 'token=secret' } },
      { category: 'navigation' },
    ],
  };
  expect(cleanReport(report)).toEqual({
    message: 'Failed',
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: 'https://example.com/documents/1' } },
      { category: 'http', data: { url: 'https://example.com/a' } },
      { category: 'navigation' },
    ],
  });
});
