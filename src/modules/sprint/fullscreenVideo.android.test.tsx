import { EventEmitter } from 'node:events';

import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { ApplicationState } from '#/platform/appState/types';

import { mockAppState } from '../../../tests/unit/mockAppState';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

const mockPlayer = {
  playing: false,
  status: 'readyToPlay',
  events: new EventEmitter(),
  addListener(event: string, listener: () => void) {
    this.events.on(event, listener);
    return { remove: () => this.events.off(event, listener) };
  },
};

jest.mock('expo-video', () => ({ VideoView: 'VideoView', useVideoPlayer: () => mockPlayer }));

const sandbox = startTestSandbox();

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

it('counts the time that a video plays in full screen, without its pauses', async () => {
  let now = performance.now();
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  const setAppState = mockAppState();
  const moveTo = (state: ApplicationState) => act(() => setAppState(state));
  const spend = (seconds: number, playing: boolean) => {
    mockPlayer.playing = playing;
    act(() => void mockPlayer.events.emit('playingChange', { isPlaying: playing }));
    now += seconds * 1000;
  };

  const { store } = await renderScreen('Sprint', { duration: 5 });
  await press("Let's go!");
  await screen.findByText('Step 1/3');
  now += 500;
  await press('Next');
  await press('Let’s go!');
  await waitFor(() => expect(mockPlayer.events.listenerCount('playingChange')).toBeGreaterThan(0));

  spend(3, true);
  moveTo('background');
  spend(12, true);
  spend(60, false);
  spend(10, true);
  moveTo('active');
  spend(5, true);
  // The app itself in the background: the player pauses.
  moveTo('background');
  spend(60, false);
  moveTo('active');
  // An error message replaces the player.
  moveTo('background');
  spend(14, true);
  act(() => void mockPlayer.events.emit('statusChange', { status: 'error', error: { message: 'offline' } }));
  spend(60, false);
  moveTo('active');
  await press('Next');

  expect(store.getState().sprint.items[10802]?.timeSpent).toBe(44);
  await waitFor(() => expect(sandbox.control.requests('/collector')).toHaveLength(3));
});
