import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline } from '#/core/store/offlineQueue';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';

const sandbox = startTestSandbox();

const countFetches = () => sandbox.control.requests('/step_h5p/10903').length;

const findPage = () =>
  waitFor(
    () => {
      const [page] = screen.UNSAFE_root.findAll(({ type }) => String(type) === 'WebView');
      if (!page) throw new Error('There is no page');
      return page;
    },
    { timeout: 10_000 },
  );

const openTool = async () => {
  const { store } = await renderScreen('Step', { trainingId: 109, stepId: 10903, stepType: 'h5p' });
  const page = await findPage();
  const finishLoading = () => fireEvent(page, 'loadingFinish', { nativeEvent: { url: 'about:blank' } });
  finishLoading();
  return {
    page,
    finishLoading,
    connect: (isConnected: boolean) =>
      act(async () => {
        store.dispatch(storeConnectionState(isConnected));
        store.dispatch(isConnected ? goOnline() : goOffline());
      }),
  };
};

it('keeps a tool that has loaded through a change of connection', async () => {
  const { page, finishLoading, connect } = await openTool();
  finishLoading();
  await connect(false);
  await connect(true);
  expect(await findPage()).toBe(page);
  expect(countFetches()).toBe(1);
});

it.each([
  ['never loaded', false],
  ['failed to load', true],
])('launches a tool that %s anew on reconnection', async (_case, hasFailed) => {
  const { page, connect } = await openTool();
  await connect(false);
  if (hasFailed) {
    fireEvent(page, 'loadingError', { nativeEvent: {}, persist() {}, isDefaultPrevented: () => false });
    await screen.findByText(/Something went wrong/);
  }
  await connect(true);
  await waitFor(() => expect(countFetches()).toBe(2));
  expect(await findPage()).not.toBe(page);
});
