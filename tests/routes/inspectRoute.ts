import { format } from 'node:util';

import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Animated } from 'react-native';

import { clearStore } from '#/core/session/authActions';
import { storeFlag } from '#/core/store/flags';
import { loadCompanyAuthInfos } from '#/root/sagas/company';

import { renderNavigator } from '../unit/renderScreen';
import { startSignedIn } from '../unit/signedIn';
import { findDeviceFaults } from './deviceFaults';
import { inspectLayout, turnPhone } from './inspectLayout';
import type { RouteSample, RunningApp } from './types';

const POLL_INTERVAL = 25;
const IDLE_POLLS = 4;
const TIME_LIMIT = 20_000;

const start = async ({ username, signedOut }: RouteSample) => {
  const running = await startSignedIn({ username });
  if (signedOut) {
    running.store.dispatch(clearStore());
    await running.run(() => loadCompanyAuthInfos('tindral', 'aws')).result;
    running.store.dispatch(storeFlag('APP_DISPATCH_LOADING', false));
  }
  return running;
};

/**
 * React Native's own mock, whose animations end at once. Real ones that are driven natively would not change the
 * rendered styles.
 */
const { default: instantAnimations } = jest.requireActual<{ default: typeof Animated }>(
  'react-native/Libraries/Animated/AnimatedMock',
);

/** With reduced motion, Reanimated's animations end at once as well. */
const { ReducedMotionManager } = jest.requireActual<{
  ReducedMotionManager: { setEnabled: (isEnabled: boolean) => void };
}>('react-native-reanimated/lib/module/ReducedMotion');

/** Records warnings, failed requests and the requests in flight until `stop` is called. */
const startRecording = () => {
  const faults = new Set<string>();
  const requests = new Set<{ path: string }>();
  const realFetch = globalThis.fetch;
  const spies = [
    jest.spyOn(Animated, 'timing').mockImplementation(instantAnimations.timing),
    jest.spyOn(Animated, 'spring').mockImplementation(instantAnimations.spring),
    jest.spyOn(Animated, 'loop').mockImplementation(instantAnimations.loop),
    ...(['warn', 'error'] as const).map(level =>
      jest.spyOn(console, level).mockImplementation((...args) => faults.add(`${level}: ${format(...args)}`)),
    ),
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, options) => {
      const request = { path: String(url).replace(/\?.*/, '') };
      requests.add(request);
      const response = await realFetch(url, options).finally(() => requests.delete(request));
      if (!response.ok)
        faults.add(`status ${response.status}: ${request.path} ${response.headers.get('Reason')}`);
      return response;
    }),
  ];
  return { faults, requests, stop: () => spies.forEach(spy => spy.mockRestore()) };
};

type RenderedApp = ReturnType<typeof renderNavigator>;

const toRunningApp = ({ open, store }: RenderedApp): RunningApp => ({
  open,
  dispatch: async action => store.dispatch(action),
  untilText: text => screen.findByText(text),
  press: async text => fireEvent.press(screen.getByText(text)),
  type: async (label, text) => fireEvent.changeText(screen.getByLabelText(label), text),
  untilState: isReached => waitFor(() => expect(isReached(store.getState())).toBe(true)),
});

const getLoadingFlags = ({ store }: RenderedApp) =>
  Object.entries(store.getState().flags)
    .filter(([name, value]) => value === true && name.endsWith('_LOADING'))
    .map(([name]) => name);

/** Calls `getPending` until it has returned nothing a few times in a row. Returns what is left on timeout. */
const pollUntilIdle = async (getPending: () => string[]) => {
  const deadline = Date.now() + TIME_LIMIT;
  for (let idle = 0; idle < IDLE_POLLS;) {
    const pending = getPending();
    if (pending.length > 0 && Date.now() > deadline) return pending;
    idle = pending.length > 0 ? 0 : idle + 1;
    await new Promise(resolve => setTimeout(resolve, POLL_INTERVAL));
  }
  return [];
};

/** Opens a route, waits for its data, and returns the faults seen since its first render. */
export const inspectRoute = async (sample: RouteSample) => {
  const running = await start(sample);
  const { faults, requests, stop } = startRecording();
  turnPhone('portrait');
  ReducedMotionManager.setEnabled(true);
  try {
    const app = renderNavigator(running);
    const settle = async (shows?: RouteSample['shows']) => {
      const pending = await pollUntilIdle(() => {
        for (const fault of findDeviceFaults(screen.toJSON())) faults.add(fault);
        const isMissing = shows && screen.queryAllByText(shows, { includeHiddenElements: true }).length === 0;
        const paths = [...requests].map(({ path }) => path);
        return [...paths, ...getLoadingFlags(app), ...(isMissing ? [`the text ${shows}`] : [])];
      });
      if (pending.length > 0) faults.add(`still waiting for ${pending.join(', ')}`);
    };

    if (sample.prepare) {
      await sample.prepare(toRunningApp(app));
      await settle();
    }
    await app.open(sample.route, sample.params);
    await settle(sample.shows);
    if (sample.reveal) {
      await sample.reveal(toRunningApp(app));
      await settle();
    }
    const layoutFaults = await inspectLayout(running.store);
    return [...faults, ...layoutFaults];
  } finally {
    stop();
  }
};
