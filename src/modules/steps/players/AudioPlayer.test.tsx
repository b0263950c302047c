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

/** The tasks that keep the screen on. */
const watchTasks = () => {
  const tasks = new Set<unknown>();
  jest.spyOn(keepAwake, 'keepAwake').mockImplementation(() => {
    const task = {};
    tasks.add(task);
    return () => tasks.delete(task);
  });
  return tasks;
};

it('shows how long a sound is before it is played', async () => {
  await showLoaded();
  expect(screen.getByText('00:00 / 01:00')).toBeTruthy();
});

it('keeps the screen on while a sound plays', async () => {
  const tasks = watchTasks();
  const { unmount } = await showLoaded();
  expect(tasks.size).toBe(0);
  for (const expected of [1, 0, 1]) {
    await act(async () => void fireEvent.press(button()));
    expect(tasks.size).toBe(expected);
  }
  await act(async () => players[0]?.end());
  expect(tasks.size).toBe(0);

  await act(async () => void fireEvent.press(button()));
  expect(tasks.size).toBe(1);
  unmount();
  await act(async () => {});
  expect(tasks.size).toBe(0);
});

it('lets the phone lock itself once a sound fails, and resumes the sound when it is played again', async () => {
  jest.spyOn(console, 'warn').mockReturnValue();
  const tasks = watchTasks();
  await showLoaded();
  await act(async () => void fireEvent.press(button()));
  expect(tasks.size).toBe(1);
  const failure = { isLoaded: false, playing: false, error: 'Source error', currentTime: 30 };
  await act(async () => players[0]?.report(failure));
  expect([isPlaying(), tasks.size]).toEqual([false, 0]);

  await act(async () => void fireEvent.press(button()));
  expect([isPlaying(), tasks.size]).toEqual([true, 1]);
  expect(screen.getByText('00:30 / 01:00')).toBeTruthy();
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
