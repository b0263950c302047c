import { TOPIC } from '../../../../sandbox/features/scorm/topic';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { publish } from './publish';

const HOUR = 3_600_000;

const sandbox = startTestSandbox();
// Drops the credentials, which the sandbox forgets between tests.
beforeEach(() => publish(TOPIC, '{}').catch(() => {}));
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it.each([-3, 3])('publishes from a phone whose clock is %i hours off', async hours => {
  jest.useFakeTimers({ advanceTimers: true });
  let now = Date.now();
  let phoneError = hours * HOUR;
  const { fetch } = globalThis;
  // The sandbox runs in the same process, but has the right time.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    jest.setSystemTime(now);
    const { body, status } = await fetch(...request);
    jest.setSystemTime(now + phoneError);
    return new Response(body, { status, headers: { Date: new Date(now).toUTCString() } });
  });
  /** Returns the paths of the requests that it took. */
  const publishAfter = async (time: number) => {
    now += time;
    jest.setSystemTime(now + phoneError);
    const earlier = sandbox.control.requests().length;
    await publish(TOPIC, '{}');
    return sandbox.control
      .requests()
      .slice(earlier)
      .map(({ path }) => path);
  };

  expect((await publishAfter(0)).slice(-2)).toEqual(['/topics', '/topics']);
  expect(await publishAfter(HOUR / 2)).toEqual(['/topics']);
  // By then the credentials have expired.
  expect(await publishAfter(HOUR)).toEqual(['/identity', '/topics']);
  phoneError = 0;
  expect((await publishAfter(0)).slice(-2)).toEqual(['/topics', '/topics']);
  expect(await publishAfter(0)).toEqual(['/topics']);
});
