import { act, fireEvent, screen } from '@testing-library/react-native';

import * as keepAwake from '#/platform/keepAwake';
import { audioSession, players } from '#/platform/testing/expoAudio';

import { show } from '../../../../tests/unit/show';

import { AudioPlayer } from './AudioPlayer';

const report = () => {};

const showLoaded = async () => {
  const view = show(
    <AudioPlayer
      src="https://a.example/talk.mp3"
      title="Talk"
      onComplete={report}
      onPlay={report}
      onPause={report}
      onMute={report}
    />,
  );
  await act(async () => {});
  act(() => players[0]?.report({ isLoaded: true }));
  return view;
};

const button = () => screen.getByRole('button', { name: 'Talk' });
const isPlaying = () => button().props.accessibilityState.selected;

it('keeps the screen on while a sound plays', async () => {
  let tasks = 0;
  jest.spyOn(keepAwake, 'keepAwakeDuring').mockImplementation(async task => {
    tasks += 1;
    return task.finally(() => (tasks -= 1));
  });
  const { unmount } = await showLoaded();
  expect(tasks).toBe(0);
  for (const expected of [1, 0, 1]) {
    await act(async () => void fireEvent.press(button()));
    expect(tasks).toBe(expected);
  }
  await act(async () => players[0]?.end());
  expect(tasks).toBe(0);

  await act(async () => void fireEvent.press(button()));
  expect(tasks).toBe(1);
  unmount();
  await act(async () => {});
  expect(tasks).toBe(0);
});

it('plays a sound that was opened during a phone call once the call has ended', async () => {
  jest.spyOn(console, 'warn').mockReturnValue();
  audioSession.isTakenByCall = true;
  await showLoaded();
  fireEvent.press(button());
  expect(isPlaying()).toBe(false);
  audioSession.isTakenByCall = false;
  fireEvent.press(button());
  expect(isPlaying()).toBe(true);
});
