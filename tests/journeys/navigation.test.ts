import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';

import { controlApp } from '../routes/browserApp';
import { type Journey, startJourney, until } from '../support/journey';
import { NOTIFICATIONS } from '../support/notifications';

let journey: Journey;
before(async () => {
  journey = await startJourney();
  await journey.page.addInitScript({ content: NOTIFICATIONS });
});
beforeEach(() => journey.reset());
after(() => journey.stop());

const isAt = (address: string) =>
  journey.page.waitForURL(({ pathname, search }) => pathname + search === address);
const tabs = () => journey.page.getByRole('tab').and(journey.page.locator(':visible'));

test('opens a deep link, keeps it across a reload and goes back to the tabs', async () => {
  const { page, signIn } = journey;
  const secret = encodeURIComponent('https://front.example/page?token=secret');
  await signIn('learner', `/UpcomingSessions?from=ropes%26knots&page=2&url=${secret}`);
  const address = '/UpcomingSessions?from=%22ropes%26knots%22&page=2';
  await isAt(address);
  await page.reload();
  await page.getByRole('heading', { name: 'UPCOMING CLASSROOM SESSIONS', level: 1 }).waitFor();
  await isAt(address);
  await page.getByRole('button', { name: 'Back' }).click();
  await isAt('/Home');
});

test('lets a link choose a screen, but not the URL that it displays', async () => {
  const { page } = journey;
  await journey.signIn();
  const trap = encodeURIComponent('data:text/html,Your session has ended');
  await page.goto(`/News?title=2024&url=${trap}`);
  await page.getByRole('heading', { name: '2024' }).waitFor();
  await isAt('/News?title=%222024%22');
  await page.getByRole('button', { name: 'Back' }).click();
  await isAt('/Home');
});

test('goes back and forward with the browser, also after a reload', async () => {
  const { page } = journey;
  await journey.signIn();
  await page.getByRole('tab', { name: 'Community' }).click();
  await page.waitForURL(/Forum|Loading|Talk/);
  await page.goBack();
  await isAt('/Home');
  await page.goto('/UpcomingSessions');
  await page.getByRole('heading', { name: 'UPCOMING CLASSROOM SESSIONS', level: 1 }).waitFor();
  await page.goBack();
  await isAt('/Home');
  await tabs().first().waitFor();
});

test("opens a push notification's screen above the tabs, and keeps it across a reload", async () => {
  const { page, sandbox, signIn } = journey;
  const registered = [/saveDeviceToken/, /push/].map(address => page.waitForResponse(address));
  await signIn();
  await Promise.all(registered);
  await isAt('/Home');
  const modules = [
    { trainingId: 1, trainingTitle: 'Ropes & knots', moduleId: 2, moduleTitle: 'Bowline' },
    { trainingId: 1, trainingTitle: 'Ropes & knots', moduleId: 3, moduleTitle: 'Prusik' },
  ];
  const message = { username: 'learner', title: 'Two new modules', body: 'Have a look' };
  const data = { type: 'module_open', modules: JSON.stringify(modules) };
  sandbox.control.sendPush({ ...message, title: 'For another', data: { ...data, userId: '0' } });
  assert.equal(sandbox.control.sendPush({ ...message, data }), 1);
  await page.waitForFunction('window.shownNotifications.length > 0');
  const titles = await page.evaluate('window.shownNotifications.map(({ title }) => title)');
  assert.deepEqual(titles, [message.title]);
  await page.evaluate('window.shownNotifications[0].onclick()');
  await page.waitForURL(/Modules/);
  await page.reload();
  await page.getByRole('heading', { name: 'MODULES' }).waitFor();
  assert.deepEqual(JSON.parse(new URL(page.url()).searchParams.get('modules') ?? ''), modules);
  await page.goBack();
  await isAt('/Home');
});

test('shows the tabs that the company has enabled', async () => {
  for (const [username, count] of Object.entries({ learner: 5, twofactor: 2 })) {
    await journey.signIn(username);
    await isAt('/Home');
    await until(journey.page, async () => (await tabs().count()) === count);
  }
});

test("keeps the previous learner's pages out of the browser's history", async () => {
  const { page, sandbox } = journey;
  const app = controlApp(page);
  await journey.signIn('twofactor');
  await isAt('/Home');
  await app.open('Certificate', { url: `${sandbox.urls.api}/front/about?token=secret` });
  await isAt('/Certificate');
  await app.dispatch({ type: 'LOG_OUT', payload: {} });
  await isAt('/Login');
  await app.dispatch({ type: 'LOGIN_BY_TOKEN', payload: { token: sandbox.control.issueToken('learner') } });
  await isAt('/Home');
  await page.evaluate(`new Promise(resolve => {
    addEventListener('popstate', () => resolve());
    history.forward();
  })`);
  await isAt('/Home');
  assert.equal(await page.locator('iframe').count(), 0);
});
