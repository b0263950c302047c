import { screen } from '@testing-library/react-native';
import { NativeModules, StyleSheet } from 'react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';
import type { ReactTestInstance } from 'react-test-renderer';

import { device } from '#/platform/device';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

const step = { trainingId: 108, stepId: 10801, stepType: 'quiz', state: 'in_progress' };

/** From the lowest page to the open one. */
const getCards = () => screen.UNSAFE_getAllByType(PanGestureHandler);

const isHidden = (node: ReactTestInstance | null): boolean =>
  node !== null && (StyleSheet.flatten(node.props.style)?.display === 'none' || isHidden(node.parent));

it.each(['Main', 'Step', 'StepSprint', 'Questions'] as const)(
  'brings %s and the page below back from where an animation has left them',
  async route => {
    await renderScreen(route, step as never);
    const styles = getCards().map(({ props }) => StyleSheet.flatten(props.children.props.style));
    for (const { opacity, transform } of styles) {
      // Devices ignore plain numbers after a native animation.
      expect([typeof opacity, typeof transform?.[0].translateX]).toEqual(['object', 'object']);
      expect(JSON.stringify([opacity, transform])).toBe('[1,[{"translateX":0}]]');
    }
  },
);

it('keeps the native views of a covered page, which iPhones would reuse with their gestures', async () => {
  await renderScreen('Questions', step);
  expect(getCards().map(isHidden)).toEqual([device.system === 'android', false]);
});

it('has iPhones put a covered page back at once, which they delay until a native animation starts', async () => {
  const { startAnimatingNode } = NativeModules.NativeAnimatedModule;
  const { open } = await renderScreen('Training', { trainingId: 108 });
  startAnimatingNode.mockClear();
  await open('Step', { ...step, stepType: 'scorm' });
  expect(startAnimatingNode).toHaveBeenCalledTimes(device.system === 'ios' ? 1 : 0);
});
