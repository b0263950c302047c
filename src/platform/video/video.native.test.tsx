import { EventEmitter } from 'node:events';

import { act, render } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { Video } from './index';

const mockEvents = new EventEmitter();
const mockPlayer = {
  bufferOptions: {},
  addListener(event: string, listener: () => void) {
    mockEvents.on(event, listener);
    return { remove: () => mockEvents.off(event, listener) };
  },
};

jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: (_source: unknown, setUp: (player: typeof mockPlayer) => void) => {
    jest.requireActual('react').useState(() => setUp(mockPlayer));
    return mockPlayer;
  },
}));

it('buffers two seconds on Android until the video is played', () => {
  const { unmount } = render(<Video uri="https://a.example/clip.mp4" />);
  expect(mockPlayer.bufferOptions).toEqual(
    Platform.OS === 'android' ? { preferredForwardBufferDuration: 2 } : {},
  );
  act(() => void mockEvents.emit('playingChange'));
  expect(mockPlayer.bufferOptions).toEqual({});
  unmount();
});
