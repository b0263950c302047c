/*
 * Checks that Android's hardware back button first leaves full screen and only then the step.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';

startTestSandbox();

it('leaves full screen before the step with the back button', async () => {
  const { currentRoute } = await renderScreen('Step', { trainingId: 108, stepId: 10801, stepType: 'text' });
  // Emits the event that React Native's back handling listens to on Android. The async act lets
  // the resulting state updates settle before the expectations that follow.
  const pressBack = () => act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  fireEvent.press(await screen.findByRole('button', { name: 'See more' }));
  expect(screen.queryByRole('button', { name: 'Next' })).toBeNull();

  await pressBack();
  expect(screen.getByRole('button', { name: 'Next' })).toBeOnTheScreen();
  expect(currentRoute()?.name).toBe('Step');
  await pressBack();
  expect(currentRoute()?.name).not.toBe('Step');
});
