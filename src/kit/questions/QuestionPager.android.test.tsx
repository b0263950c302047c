/*
 * Checks what Android's Back button does on the question screen, both in the results and while the
 * learner answers. `openQuestions` brings the screen to the third question, and the tests then
 * press Back and ask whether the route is still open. Time is a variable that the tests move by
 * hand, so that they can hit the limit of 500 ms exactly.
 */
import { act, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Dimensions } from 'react-native';

import { mockAppState } from '../../../tests/unit/mockAppState';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { simulateRow } from '../../../tests/unit/simulateRow';

startTestSandbox();

/**
 * Stands still unless a test adds to it, so several presses in a row happen at the same instant.
 */
let now = performance.now();
jest.spyOn(performance, 'now').mockImplementation(() => now);

const pressBack = () => act(async () => DeviceEventEmitter.emit('hardwareBackPress'));

/** Opens the third of three questions, and a slide to send them if the learner answers. */
const openQuestions = async (state: string) => {
  const setAppState = mockAppState();
  const { open, currentRoute } = await renderScreen('EvaluationSummary', { evaluationId: 401 });
  await screen.findByRole('button', { name: "Let's go!" });
  await open('EvaluationQuestions', { evaluationId: 401, state, title: 'First aid' });
  const { width } = Dimensions.get('window');
  // Three questions and the slide for sending make four widths.
  const row = simulateRow(width, 4 * width);
  // Two swipes lead from the first question to the third.
  for (let index = 0; index < 2; index++) {
    row.drag(100);
    row.release(1);
  }
  now += 500;
  return { open, setAppState, isOpen: () => currentRoute()?.name === 'EvaluationQuestions' };
};

it('Back leaves the results at once', async () => {
  // Starts at the third question, so a Back that merely turned to the previous slide would fail.
  const { isOpen } = await openQuestions('user');
  await pressBack();
  expect(isOpen()).toBe(false);
});

it('Back returns to the previous question while the learner answers, and leaves only if it is deliberate', async () => {
  const { open, setAppState, isOpen } = await openQuestions('in_progress');
  // The third press comes at the first question without any pause, and must neither turn nor
  // leave.
  for (const page of ['2/4', '1/4', '1/4']) {
    await pressBack();
    expect(screen.getByText(page)).toBeOnTheScreen();
  }

  // After each of these, a Back within 500 ms may still be meant for what has just closed.
  const closings = {
    screen: async () => {
      await open('Settings');
      // Settings gets its own pause, so that this Back closes it. The wait for the questions
      // starts after that.
      now += 500;
      await pressBack();
    },
    keyboard: async () => DeviceEventEmitter.emit('keyboardDidHide'),
    picker: async () => act(() => setAppState('active')),
  };
  for (const [name, close] of Object.entries(closings)) {
    now += 500;
    await close();
    // One millisecond short of the limit, so the press must be ignored.
    now += 499;
    await pressBack();
    expect([name, isOpen()]).toEqual([name, true]);
  }

  // Now 500 ms have passed since the picker closed. The press ignored a millisecond ago must not
  // have started the wait again.
  now += 1;
  await pressBack();
  expect(isOpen()).toBe(false);
});
