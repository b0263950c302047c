import { EventEmitter } from 'node:events';

import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ContextType, RefObject } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { storeConnectionState } from '#/core/store/connection';
import { audioSession, players } from '#/platform/testing/expoAudio';
import type { VideoHandle, VideoProps, VideoStatus } from '#/platform/video/types';

import { mockAppState } from '../../../tests/unit/mockAppState';
import { show, store } from '../../../tests/unit/show';

import { VideoPlayer, type VideoPlayerProps } from './VideoPlayer';

type MockVideo = { props: VideoProps; calls: string[] };

const mockVideos = new Map<string, MockVideo>();

jest.mock('#/platform/video', () => ({
  Video({ ref, ...props }: VideoProps) {
    const calls = mockVideos.get(props.uri)?.calls ?? [];
    const handle: VideoHandle = {
      play: () => void calls.push('play'),
      pause: () => void calls.push('pause'),
      stop: () => void calls.push('stop'),
      setLooping: isLooping => void calls.push(`loop ${isLooping}`),
      presentFullscreenPlayer: () => void calls.push('full screen'),
      dismissFullscreenPlayer: () => void calls.push('dismiss'),
    };
    if (ref && typeof ref === 'object') ref.current = handle;
    mockVideos.set(props.uri, { props, calls });
    return null;
  },
}));

const getVideo = (uri = 'a'): MockVideo => {
  const video = mockVideos.get(uri);
  if (!video) throw new Error(`${uri} is not shown`);
  return video;
};

const report = (uri: string, status: Partial<VideoStatus>) =>
  getVideo(uri).props.onPlaybackStatusUpdate?.({
    isPlaying: true,
    isBuffering: false,
    isMuted: false,
    didJustFinish: false,
    positionMillis: 0,
    durationMillis: 9000,
    ...status,
  });

const showLoaded = (props: Partial<VideoPlayerProps> = {}) => {
  show(<VideoPlayer uri="a" testID="video" {...props} />);
  act(() => getVideo().props.onLoad?.());
};

const connect = (isConnected: boolean) => act(() => void store.dispatch(storeConnectionState(isConnected)));

beforeEach(() => mockVideos.clear());

test('starts and loops once it has loaded, and stops on request', () => {
  show(<VideoPlayer uri="a" shouldPlay isLooping />);
  expect(getVideo().calls).toEqual([]);
  act(() => getVideo().props.onLoad?.());
  EventBus.emit(EventBus.EVENTS.STOP_VIDEO);
  expect(getVideo().calls).toEqual(['loop true', 'play', 'stop']);
});

describe('on a screen', () => {
  const events = new EventEmitter();
  let isFocused = true;
  let moveAppTo: ReturnType<typeof mockAppState>;
  const navigation = {
    isFocused: () => isFocused,
    addListener(event: string, listener: () => void) {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  } as unknown as ContextType<typeof NavigationContext>;
  const focus = (next: boolean) => {
    isFocused = next;
    act(() => void events.emit(next ? 'focus' : 'blur'));
  };

  const onScreen = (props: Partial<VideoPlayerProps>) => (
    <NavigationContext value={navigation}>
      <VideoPlayer uri="a" {...props} />
    </NavigationContext>
  );
  const showOnScreen = (props: Partial<VideoPlayerProps>) => {
    isFocused = true;
    moveAppTo = mockAppState();
    return show(onScreen(props));
  };

  test('a background loop plays only while its screen shows, and lets the phone lock itself', () => {
    showOnScreen({ shouldPlay: true, isLooping: true });
    expect(getVideo().props.keepsScreenOn).toBe(false);
    focus(false);
    act(() => getVideo().props.onLoad?.());
    moveAppTo('active');
    expect(getVideo().calls).toEqual(['pause', 'dismiss', 'loop true']);
    focus(true);
    moveAppTo('active');
    expect(getVideo().calls).toEqual(['pause', 'dismiss', 'loop true', 'play', 'play']);
  });

  test('a loop that loads while the app is in the background starts on return', () => {
    showOnScreen({ shouldPlay: true, isLooping: true });
    moveAppTo('background');
    act(() => getVideo().props.onLoad?.());
    expect(getVideo().calls).toEqual(['loop true']);
    moveAppTo('active');
    expect(getVideo().calls).toEqual(['loop true', 'play']);
  });

  test('any other video keeps the screen on, leaves full screen with its page, and stays paused on return', () => {
    showOnScreen({});
    expect(getVideo().props.keepsScreenOn).toBe(true);
    act(() => getVideo().props.onLoad?.());
    focus(false);
    focus(true);
    moveAppTo('active');
    expect(getVideo().calls).toEqual(['pause', 'dismiss']);
  });

  test('a video that failed is loaded again on reconnecting, on return to its page, and from another URL', () => {
    const { rerender } = showOnScreen({ shouldPlay: true, isLooping: true });
    const failAndRetry = (uri: string, retry: () => void) => {
      act(() => getVideo(uri).props.onLoad?.());
      act(() => getVideo(uri).props.onError?.('Offline'));
      expect(screen.getByText('Offline')).toBeTruthy();
      mockVideos.clear();
      retry();
      expect(screen.queryByText('Offline')).toBeNull();
    };
    connect(false);
    failAndRetry('a', () => connect(true));
    failAndRetry('a', () => focus(true));
    failAndRetry('a', () => rerender(onScreen({ uri: 'b', shouldPlay: true, isLooping: true })));
    act(() => getVideo('b').props.onLoad?.());
    expect(getVideo('b').calls).toEqual(['loop true', 'play']);
  });
});

describe('waits for silent-mode audio on iOS', () => {
  const showWithAudio = async (props: Partial<VideoPlayerProps> = {}) => {
    const view = show(<VideoPlayer uri="a" fixAudio {...props} />);
    expect(mockVideos.size).toBe(0);
    await act(async () => {});
    expect(mockVideos.size).toBe(1);
    expect(players).toMatchObject([{ muted: true }]);
    return view;
  };

  test('and keeps the sound of a video that is playing when the silent sound ends', async () => {
    const { unmount } = await showWithAudio({ shouldPlay: true });
    players[0]?.end();
    expect(audioSession.isActive).toBe(true);
    unmount();
    expect(players).toEqual([]);
  });

  test("and lets the learner's music go on after any other video", async () => {
    const { unmount } = await showWithAudio();
    players[0]?.end();
    // The video is played.
    audioSession.isActive = true;
    unmount();
    expect(audioSession.isActive).toBe(false);
  });
});

test('rewinds at the end when asked to', () => {
  showLoaded();
  report('a', { isPlaying: false, didJustFinish: true });
  expect(getVideo().calls).toEqual([]);
  showLoaded({ resetOnFinish: true });
  report('a', { isPlaying: false, didJustFinish: true });
  expect(getVideo().calls).toEqual(['stop']);
});

test('plays one video of a list at a time, also when one resumes', () => {
  const playing: RefObject<string | number | null> = { current: null };
  const shared = {
    videoCurrentlyPlayingIdRef: playing,
    changeIdOfCurrentVideo: (id?: string | number) => (playing.current = id ?? null),
  };
  show(
    <>
      <VideoPlayer uri="a" id={1} {...shared} />
      <VideoPlayer uri="b" id={2} {...shared} />
    </>,
  );
  report('a', {});
  report('a', { positionMillis: 500 });
  report('a', { positionMillis: 600, isPlaying: false });
  report('b', {});
  expect(playing.current).toBe(2);

  report('a', { positionMillis: 600 });
  expect(playing.current).toBe(1);
  report('b', { positionMillis: 500 });
  report('a', { positionMillis: 1100 });
  expect([getVideo('a').calls, getVideo('b').calls]).toEqual([[], ['stop']]);
});

test('in poster mode plays only in full screen, and can be reopened', () => {
  showLoaded({ displayOnlyInFullScreen: true });
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Video' }));
  expect(getVideo().props.useNativeControls).toBe(false);
  press();
  press();
  expect(getVideo().calls).toEqual(['full screen', 'play']);
  act(() => getVideo().props.onFullscreenUpdate?.('dismissed'));
  press();
  expect(getVideo().calls).toEqual(['full screen', 'play', 'pause', 'full screen', 'play']);

  act(() => getVideo().props.onError?.('Offline'));
  connect(false);
  connect(true);
  act(() => getVideo().props.onLoad?.());
  press();
  expect(getVideo().calls.slice(5)).toEqual(['full screen', 'play']);
});

test.each([
  ['Codec is unknown', 'Codec is unknown'],
  ['', i18n.t('something_went_wrong')],
  ['Failed: https://a.example/video?token=secret', i18n.t('something_went_wrong')],
])('shows why it cannot play: %s', (message, shown) => {
  showLoaded();
  act(() => getVideo().props.onError?.(message));
  expect(screen.getByText(shown)).toBeTruthy();
});
