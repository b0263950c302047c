import { EventEmitter } from 'node:events';

import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Platform, Text } from 'react-native';

import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

import type { VideoHandle } from './types';
import { Video } from './index';

const isAndroid = Platform.OS === 'android';

const mockEvents = new EventEmitter();
const mockRewind = jest.fn();
const mockCreatePlayer = () => ({
  bufferOptions: {},
  pause: () => {},
  set currentTime(_seconds: number) {
    mockRewind(this.bufferOptions);
  },
  keepScreenOnWhilePlaying: true,
  audioMixingMode: 'auto',
  preservesPitch: !isAndroid,
  addListener(event: string, listener: () => void) {
    mockEvents.on(event, listener);
    return { remove: () => mockEvents.off(event, listener) };
  },
});
let mockPlayer = mockCreatePlayer();

const mockFullscreen = { isShown: false };

jest.mock('expo-video', () => ({
  VideoView: class extends jest.requireActual('react').Component {
    hasView = false;
    componentDidMount() {
      this.hasView = true;
    }
    componentWillUnmount() {
      this.hasView = false;
    }
    async enterFullscreen() {
      mockFullscreen.isShown = true;
    }
    async exitFullscreen() {
      if (!this.hasView) throw new Error('Unable to find the view');
      mockFullscreen.isShown = false;
    }
    render = () => null;
  },
  useVideoPlayer: ({ uri }: { uri: string }, setUp: (player: typeof mockPlayer) => void) => {
    if (uri === 'one too many') throw new Error('Created too many sessions');
    return jest.requireActual('react').useMemo(() => {
      mockPlayer = mockCreatePlayer();
      setUp(mockPlayer);
      return mockPlayer;
    }, [uri]);
  },
}));

const play = (isPlaying: boolean) => act(() => void mockEvents.emit('playingChange', { isPlaying }));

it('keeps the screen on only while the video plays on Android', () => {
  render(<Video uri="https://a.example/clip.mp4" />);
  expect(mockPlayer).toMatchObject({ keepScreenOnWhilePlaying: !isAndroid, audioMixingMode: 'auto' });
  play(true);
  expect(mockPlayer.keepScreenOnWhilePlaying).toBe(true);
  play(false);
  expect(mockPlayer.keepScreenOnWhilePlaying).toBe(!isAndroid);
});

it('buffers two seconds on Android before the video is played and after it was stopped', () => {
  const handle = createRef<VideoHandle>();
  render(<Video ref={handle} uri="https://a.example/clip.mp4" />);
  const unplayed = isAndroid ? { preferredForwardBufferDuration: 2, maxBufferBytes: 16_000_000 } : {};
  expect(mockPlayer.bufferOptions).toEqual(unplayed);
  play(true);
  play(false);
  expect(mockPlayer.bufferOptions).toEqual(isAndroid ? { maxBufferBytes: 32_000_000 } : {});

  handle.current?.stop();
  play(false);
  expect(mockRewind).toHaveBeenCalledWith(unplayed);
  expect(mockPlayer.bufferOptions).toEqual(unplayed);
});

it('lets the phone lock itself during a video that does not keep the screen on', () => {
  render(<Video uri="https://a.example/clip.mp4" keepsScreenOn={false} />);
  expect(mockPlayer.keepScreenOnWhilePlaying).toBe(false);
  play(true);
  expect(mockPlayer.keepScreenOnWhilePlaying).toBe(false);
});

it('keeps the pitch of voices when the speed is changed', () => {
  render(<Video uri="https://a.example/clip.mp4" />);
  expect(mockPlayer.preservesPitch).toBe(true);
});

it("leaves the learner's music on for a video that asks for it on iOS", () => {
  render(<Video uri="https://a.example/clip.mp4" keepsOtherAudio />);
  expect(mockPlayer.audioMixingMode).toBe(isAndroid ? 'auto' : 'mixWithOthers');
});

it.each([
  ['is left', (player: VideoHandle) => player.dismissFullscreenPlayer()],
  ['is gone', (_player: VideoHandle, unmount: () => void) => unmount()],
])('leaves full screen on iOS when its page %s', async (_end, leave) => {
  const player = createRef<VideoHandle>();
  const { unmount } = render(<Video ref={player} uri="https://a.example/clip.mp4" />);
  player.current?.presentFullscreenPlayer();
  expect(mockFullscreen.isShown).toBe(true);
  if (player.current) leave(player.current, unmount);
  expect(mockFullscreen.isShown).toBe(isAndroid);
});

describe('an error', () => {
  const listeners = new Set<(state: ApplicationState) => void>();
  const moveTo = (state: ApplicationState) => {
    jest.spyOn(appState, 'current').mockReturnValue(state);
    act(() => listeners.forEach(listener => listener(state)));
  };
  const changeStatus = (status: string, message?: string) =>
    act(() => void mockEvents.emit('statusChange', { status, error: message && { message } }));
  const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
  const onError = jest.fn();

  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    });
    onError.mockClear();
    render(<Video uri="https://a.example/clip.mp4" onError={onError} />);
  });
  afterEach(() => {
    moveTo('active');
    jest.useRealTimers();
  });

  it('is reported at once on Android, and on iOS if it lasts', () => {
    changeStatus('error', 'Codec is unknown');
    expect(onError).toHaveBeenCalledTimes(isAndroid ? 1 : 0);
    wait(1000);
    expect(onError.mock.calls).toEqual([['Codec is unknown']]);
  });

  it("is not reported once Android's controls can resume the video, unless its URL is refused", () => {
    changeStatus('readyToPlay');
    changeStatus('error', 'Source error Unable to connect');
    wait(1000);
    expect(onError).toHaveBeenCalledTimes(isAndroid ? 0 : 1);
    changeStatus('error', 'Source error Response code: 403');
    wait(1000);
    expect(onError).toHaveBeenLastCalledWith('Source error Response code: 403');

    screen.rerender(<Video uri="https://a.example/another.mp4" onError={onError} />);
    changeStatus('error', 'Another cannot be loaded');
    wait(1000);
    expect(onError).toHaveBeenLastCalledWith('Another cannot be loaded');
  });

  it('in the background is reported on iOS only if the player cannot reload the video on return', () => {
    if (isAndroid) return;
    moveTo('background');
    changeStatus('error', 'Released');
    wait(60_000);
    moveTo('active');
    changeStatus('loading');
    wait(60_000);
    changeStatus('readyToPlay');
    expect(onError).not.toHaveBeenCalled();

    moveTo('background');
    changeStatus('error', 'Released');
    moveTo('active');
    changeStatus('loading');
    changeStatus('error', 'Offline');
    wait(1000);
    expect(onError.mock.calls).toEqual([['Offline']]);
  });
});

it('reports a player that cannot be created, and leaves the screen alone', () => {
  jest.spyOn(console, 'error').mockReturnValue();
  const onError = jest.fn();
  render(
    <>
      <Text>message</Text>
      <Video uri="one too many" onError={onError} />
    </>,
  );
  expect(screen.getByText('message')).toBeTruthy();
  expect(onError.mock.calls).toEqual([['']]);
});
