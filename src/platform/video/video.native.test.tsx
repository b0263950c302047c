import { EventEmitter } from 'node:events';

import { act, render, screen } from '@testing-library/react-native';
import { Platform, Text } from 'react-native';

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
  useVideoPlayer: ({ uri }: { uri: string }, setUp: (player: typeof mockPlayer) => void) => {
    if (uri === 'one too many') throw new Error('Created too many sessions');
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
