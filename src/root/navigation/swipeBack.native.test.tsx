import { fireEvent, screen } from '@testing-library/react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';

import type { AppRoutes } from '#/core/navigation/routes';
import { device } from '#/platform/device';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

const WAIT = { timeout: 10_000 };
const step = { trainingId: 108, stepId: 10801 };
const exam = { trainingId: 113, stepId: 11303, answerId: 1130301 };

const canSwipeBack = () => screen.UNSAFE_getAllByType(PanGestureHandler).at(-1)?.props.enabled;

it.each<[keyof AppRoutes, object, boolean]>([
  ['Step', { ...step, stepType: 'text' }, true],
  ['Step', { ...step, stepType: 'scorm' }, false],
  ['EvaluationQuestions', { evaluationId: 401, state: 'in_progress' }, false],
  ['ExamCamera', exam, false],
  ['ExamCameraPreview', { ...exam, video: 'file:///answer.mp4' }, false],
])('on iPhones, swiping back from the left edge leaves %s %j: %s', async (route, params, isAllowed) => {
  await renderScreen(route, params as never);
  expect(canSwipeBack()).toBe(isAllowed && device.system === 'ios');
});

it('keeps a step open while the learner reads its comments or uses the full screen', async () => {
  await renderScreen('Step', { ...step, stepType: 'text' });
  const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }, WAIT));
  for (const opener of ['Comments', 'See more']) {
    await press(opener);
    expect(canSwipeBack()).toBe(false);
    await press('Close');
    expect(canSwipeBack()).toBe(device.system === 'ios');
  }
});
