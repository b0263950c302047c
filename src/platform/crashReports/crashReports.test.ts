import { cleanReport } from './shared';

it('keeps the tokens in URLs out of a report', () => {
  const report = {
    message: 'Failed',
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: 'https://example.com/documents/1?token=secret' } },
      { category: 'http', data: { url: 'https://example.com/a', 'http.query': 'token=secret' } },
      { category: 'navigation', data: { from: '/', to: '/Step?link=secret#top' } },
      { category: 'authentication' },
    ],
  };
  expect(cleanReport(report)).toEqual({
    message: 'Failed',
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: 'https://example.com/documents/1' } },
      { category: 'http', data: { url: 'https://example.com/a' } },
      { category: 'navigation', data: { from: '/', to: '/Step' } },
      { category: 'authentication' },
    ],
  });
});
