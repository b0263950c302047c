import { act, fireEvent, screen } from '@testing-library/react-native';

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
