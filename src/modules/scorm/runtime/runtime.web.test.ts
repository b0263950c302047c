import { HOST_PAGE } from './hostPage';
import { RUNTIME_SCRIPT } from './script';

type Api = Record<string, (...args: unknown[]) => string>;
type Message = { type: string; obj: Record<string, string> };

const V12 = '<schemaversion>1.2</schemaversion>';
const V2004 = '<schemaversion>2004 3rd Edition</schemaversion>';

/** Runs the script in a fresh host page. */
const launch = async (manifest: string, initialData: object = {}, config: object = {}) => {
  const host = document.body.appendChild(document.createElement('iframe')).contentWindow;
  if (!host) throw new Error('The frame has no window');
  host.document.write(HOST_PAGE.replace(/<script.*/g, ''));
  const messages: Message[] = [];
  const page: Window & { API?: Api; API_1484_11?: Api; eval?: (script: string) => void } = Object.assign(
    host,
    {
      offlineConfig: {
        username: 'Pat O&#39;Neil',
        userid: 42,
        launchUrl: '/7/a b.html?x=1',
        initialData,
        ...config,
      },
      ReactNativeWebView: { postMessage: (text: string) => messages.push(JSON.parse(text)) },
      // Like Firefox when it is offline
      fetch: async (_url: string, { cache }: RequestInit) => {
        if (cache === 'no-store' || cache === 'reload') throw new TypeError('NetworkError');
        return { ok: true, text: async () => manifest };
      },
    },
  );
  page.eval?.(RUNTIME_SCRIPT);
  await new Promise(resolve => setTimeout(resolve));

  const call = (method: string, ...args: unknown[]) =>
    page.API_1484_11 ? page.API_1484_11[method]?.(...args) : page.API?.[`LMS${method}`]?.(...args);
  call('Initialize', '');
  const objectsOf = (wanted: string) => messages.filter(({ type }) => type === wanted).map(({ obj }) => obj);
  return {
    page,
    call,
    states: () => objectsOf('ui'),
    reported: () => Object.assign({}, ...objectsOf('data')),
  };
};

it.each([
  [V12, true, false],
  ['<schemaversion>CAM 1.3</schemaversion>', false, true],
  ['<manifest xmlns:adlcp="http://www.adlnet.org/xsd/adlcp_rootv1p2">', true, false],
  ['<schemaversion><![CDATA[1.2]]></schemaversion>', true, false],
  ['<manifest xmlns:a="adlcp_rootv1p2"><schemaversion>1.1.3</schemaversion>', true, false],
  ['<manifest xmlns:a="adlcp_v1p3"><schemaversion>1.2.2</schemaversion>', false, true],
  ['<manifest/>', true, true],
])('offers the API that %s asks for', async (manifest, has12, has2004) => {
  const { page } = await launch(manifest);
  expect([!!page.API, !!page.API_1484_11]).toEqual([has12, has2004]);
  expect(page.document.querySelector('iframe')?.getAttribute('src')).toBe('./7/a b.html?x=1');
});

it('lets the package save in an unload handler', async () => {
  const { page } = await launch(V12);
  expect(page.document.querySelector('iframe')?.getAttribute('allow')).toMatch(/\bunload\b/);
});

it('resumes from stored values, also when some are not valid', async () => {
  const suspendData = 'x'.repeat(70_000);
  const { call } = await launch(V2004, {
    'cmi.interactions._count': '2',
    'cmi.core.lesson_status': 'passed',
    'cmi.interactions.1.result': 'correct',
    'cmi.interactions.1.type': 'choice',
    'cmi.interactions.1.id': 'second',
    'cmi.interactions.0.id': 'first',
    'cmi.location': 4,
    'cmi.suspend_data': suspendData,
  });
  const names = [
    'entry',
    'location',
    'suspend_data',
    'interactions._count',
    'interactions.1.result',
    'learner_name',
  ];
  const read = names.map(name => call('GetValue', `cmi.${name}`));
  expect(read).toEqual(['resume', '4', suspendData, '2', 'correct', "Pat O'Neil"]);
});

it.each([
  [{}, 'ab-initio'],
  [{ 'cmi.core.exit': 'suspend' }, 'resume'],
  [{ 'cmi.core.exit': 'logout', 'cmi.core.lesson_location': '9' }, ''],
])('tells a package with %j that its entry is "%s"', async (stored, entry) => {
  expect((await launch(V12, stored)).call('GetValue', 'cmi.core.entry')).toBe(entry);
});

it.each([
  [V12, 'cmi.core', '0000:59:30', '0:1:5.257', '01:00:35.26', 'Finish'],
  [V2004, 'cmi', 'PT59M30S', 'PT65.257S', 'PT1H0M35.26S', 'Terminate'],
])('adds the last session time to the total for %s', async (manifest, core, earlier, time, total, finish) => {
  const { call, reported } = await launch(manifest, { [`${core}.total_time`]: earlier });
  call('SetValue', `${core}.session_time`, earlier);
  call('SetValue', `${core}.session_time`, time);
  call(finish, '');
  expect(reported()[`${core}.total_time`]).toBe(total);
  call('Initialize', '');
  expect(call('GetValue', `${core}.total_time`)).toBe(total);
});

it('resumes a session that was cut short, although the one before it ended for good', async () => {
  const stored = { 'cmi.exit': 'normal' };
  const { call, reported } = await launch(V2004, stored);
  call('SetValue', 'cmi.location', '3');
  call('Commit', '');
  expect((await launch(V2004, { ...stored, ...reported() })).call('GetValue', 'cmi.entry')).toBe('resume');
});

it('accepts values beyond the limits of the standard, but no unknown or read-only elements', async () => {
  const { call, reported } = await launch(V12);
  const written = {
    'cmi.core.score.raw': '140',
    'cmi.core.lesson_location': 'x'.repeat(300),
    'cmi.interactions.0.id': 'Première question',
    'cmi.interactions.0.result': 'wrong',
  };
  for (const [name, value] of Object.entries(written)) {
    expect([call('SetValue', name, value), call('GetLastError')]).toEqual(['true', '0']);
  }
  expect([call('GetValue', 'cmi.core.score.raw'), call('GetValue', 'cmi.interactions._count')]).toEqual([
    '140',
    '1',
  ]);
  for (const name of ['cmi.core.student_id', 'cmi.nothing', 'cmi.core.lesson_status']) {
    expect(call('SetValue', name, 'x')).toBe('false');
  }
  call('Commit', '');
  expect(reported()).toEqual(written);
});

it.each([
  [V12, 'cmi.core.score'],
  [V12, 'cmi.interactions'],
  [V2004, 'cmi.score'],
  [V2004, 'cmi.objectives'],
])('for %s, neither stores a value for the group %s nor loads one', async (manifest, group) => {
  const { call, reported } = await launch(manifest, { [group]: '80' });
  expect([call('SetValue', group, '80'), call('GetLastError')]).toEqual(['false', '401']);
  expect(call('SetValue', `${group}.0.id`.replace(/score.*/, 'score.raw'), '7')).toBe('true');
  call('Commit', '');
  expect(reported()).not.toHaveProperty([group]);
});

it.each([
  [
    V12,
    { 'cmi.core.score.raw': 70, 'cmi.core.lesson_status': 'completed' },
    { scormtype: '12', state: 'failed', score: '70' },
  ],
  [V12, { 'cmi.core.score.raw': 80 }, { scormtype: '12', state: 'passed', score: '80' }],
  [V12, { 'cmi.core.score.raw': 79 }, { scormtype: '12', score: '79' }],
  [V2004, { 'cmi.score.scaled': 0.9 }, { scormtype: '2004', success: 'passed', score: '90' }],
])('applies the mastery score for %s', async (manifest, written, state) => {
  const { call, states } = await launch(manifest, {}, { itemmasteryscore: 80 });
  for (const [name, value] of Object.entries(written)) call('SetValue', name, value);
  call(manifest === V12 ? 'Finish' : 'Terminate', '');
  expect(states()).toEqual([state]);
});
