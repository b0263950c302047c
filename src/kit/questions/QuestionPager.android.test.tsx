import { act, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, FlatList } from 'react-native';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

it.each([
  ['returns to the previous question while the learner answers', 'in_progress', ['2/4', '1/4']],
  ['leaves the results at once', 'user', []],
])('Back %s', async (_case, state, pages) => {
  const { open, currentRoute } = await renderScreen('EvaluationSummary', { evaluationId: 401 });
  await screen.findByRole('button', { name: "Let's go!" });
  await open('EvaluationQuestions', { evaluationId: 401, state, title: 'First aid' });
  const pressBack = () => act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  const list = screen.UNSAFE_getByType(FlatList);
  act(() => list.props.onViewableItemsChanged({ viewableItems: [{ index: 2 }] }));

  for (const page of pages) {
    await pressBack();
    expect(screen.getByText(page)).toBeOnTheScreen();
  }
  await pressBack();
  expect(currentRoute()?.name).toBe('EvaluationSummary');
});
