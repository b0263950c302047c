import { cleanReport, withoutSecrets } from './shared';

const URL = 'https://learn.example/Mobile/scorm/1/2';

it.each([
  ['/?token=SECRET', '/'],
  [`Ready? Load ${URL}?a=b c&token=SECRET failed`, `Ready? Load ${URL}`],
  [
    `Error: UserInfo={NSErrorFailingURLKey=${URL}#token=SECRET}`,
    `Error: UserInfo={NSErrorFailingURLKey=${URL}`,
  ],
  ['GET /mobiles/getQrCodeUserInfos/SECRET failed', 'GET /mobiles/getQrCodeUserInfos/ failed'],
  ['https://api.example/users/isTwoAuthValid/246810', 'https://api.example/users/isTwoAuthValid/'],
  ['Ready? #1: no URL', 'Ready? #1: no URL'],
  ['Bad props {"color":"#fff","title":"Why?"}', 'Bad props {"color":"#fff","title":"Why?"}'],
])('cleans the text %j', (text, expected) => expect(withoutSecrets(text)).toBe(expected));

it('cleans a long data URL without delay', () => {
  const text = `data:image/png;base64,${'abc/'.repeat(500_000)}`;
  expect(withoutSecrets(text)).toBe(text);
});

it('keeps the tokens in URLs out of every part of a report', () => {
  const secret = `${URL}?token=SECRET`;
  const report = {
    message: `Cannot open ${secret}`,
    exception: { values: [{ type: 'Error', value: `Cannot load ${secret}` }] },
    extra: { __serialized__: { target: [{ url: secret }], code: -1009 } },
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: secret } },
      { category: 'http', data: { url: URL, 'http.query': 'token=SECRET' } },
      { category: 'console', message: `Failed ${secret}`, data: { arguments: ['Failed', { url: secret }] } },
      { category: 'authentication' },
    ],
  };
  expect(cleanReport(report)).toStrictEqual({
    message: `Cannot open ${URL}`,
    exception: { values: [{ type: 'Error', value: `Cannot load ${URL}` }] },
    extra: { __serialized__: { target: [{ url: URL }], code: -1009 } },
    breadcrumbs: [
      { category: 'xhr', data: { method: 'GET', url: URL } },
      { category: 'http', data: { url: URL } },
      { category: 'console', message: `Failed ${URL}`, data: {} },
      { category: 'authentication' },
    ],
  });
  // Android serializes any message that is present, even undefined.
  expect(cleanReport({ extra: {} })).toStrictEqual({ extra: {} });
});
