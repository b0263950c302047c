import { links } from '#/platform/links';

import { CrashReporter } from './CrashReporter';
import { LinkService } from './LinkService';
import { ToastService } from './ToastService';

jest.mock('#/platform/links', () => ({ links: { open: jest.fn() } }));
jest.mock('./CrashReporter', () => ({ CrashReporter: { captureMessage: jest.fn() } }));

const open = jest.mocked(links.open);

const fail = async (link: string, error: unknown) => {
  open.mockRejectedValueOnce(error);
  LinkService.openUrl(link);
  await new Promise(process.nextTick);
  return jest.mocked(CrashReporter.captureMessage).mock.lastCall?.[0];
};

afterEach(() => ToastService.setToastReference(null));

it('shows a toast for a link that the system rejects', async () => {
  const show = jest.fn();
  await fail('orvanta://nowhere', new Error('No application'));
  ToastService.setToastReference({ show });
  await fail('orvanta://nowhere', new Error('No application'));
  expect(show.mock.calls).toEqual([
    [{ text: 'Could not open this link', type: 'error' }, expect.any(Number)],
  ]);
});

it.each([
  [
    'https://learn.test/step/3?access_token=SECRET',
    'Unable to open URL: https://learn.test/step/3?access_token=SECRET',
  ],
  [
    'https://learn.test/step/3?q=a b&access_token=SECRET',
    'Cannot open "https://learn.test/step/3?q=a b&access_token=SECRET"',
  ],
  [
    'https://learn.test/step/3?q=a b&access_token=SECRET',
    'No app for https://learn.test/step/3?q=a%20b&access_token=SECRET',
  ],
  ['https://learn.test/step/3#access_token=SECRET', 'Refused: https://learn.test/step/3#access_token=SECRET'],
])('keeps the query of %s out of the report', async (link, message) => {
  const report = await fail(link, new Error(message));
  expect(report).toMatch(/^Error when opening link https:\/\/learn\.test\/step\/3: .+learn\.test\/step\/3/);
  expect(report).not.toContain('SECRET');
});

it.each([
  [' https://learn.test/a b ', 'https://learn.test/a b'],
  ['//learn.test', 'https://learn.test'],
  ['www.learn.test', 'https://www.learn.test'],
  ['Meet.learn.test/abc?x=1', 'https://Meet.learn.test/abc?x=1'],
  ...[
    'learn.test',
    'rules.pdf',
    'docs/rules.pdf',
    '../rules.pdf',
    'v1.2/x',
    'ann@learn.test/x',
    '#www.a',
    '',
  ].map(link => [link, link]),
  ['mailto:ann@www.learn.test/x', 'mailto:ann@www.learn.test/x'],
])('opens %j as %j', (link, expected) => {
  open.mockResolvedValueOnce();
  LinkService.openUrl(link);
  expect(open.mock.lastCall).toEqual([expected]);
});

it.each([
  ['http://learn.test', 'https://learn.test'],
  ['HTTP://learn.test/a?b=http://c.test', 'https://learn.test/a?b=http://c.test'],
  ...[
    'http://learn.test:80/a',
    'http://10.0.0.2/a',
    'http://intranet/a.b',
    'http://nas.local',
    'file:///a',
  ].map(url => [url, url]),
])('loads %s from %s', (url, expected) => {
  expect(LinkService.secureUrl(url)).toBe(expected);
});

it.each([
  ['https://', true],
  ['http://learn.test', true],
  ['HTTPS://learn.test', false],
  ['mailto:ann@learn.test', false],
  ['', false],
  [undefined, false],
])('detects whether %s is a web URL', (link, expected) => {
  expect(LinkService.isWebUrl(link)).toBe(expected);
});
