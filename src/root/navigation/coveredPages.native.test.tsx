import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

const step = { trainingId: 108, stepId: 10801, stepType: 'quiz', state: 'in_progress' };

/** From the lowest page to the open one. */
const getCards = () => screen.UNSAFE_getAllByType(PanGestureHandler);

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
