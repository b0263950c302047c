/*
 * Lays out a short question in a window of 360 by 500 and checks that the card's content still
 * reaches below the window.
 */
import { Text } from 'react-native';

import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { show } from '../../../tests/unit/show';

import { QuestionCard } from './QuestionCard';

it('can always scroll a little, so that a vertical drag does not turn to another question', async () => {
  show(
    <QuestionCard width={360}>
      <Text>How many pegs does the tent need?</Text>
    </QuestionCard>,
  );
  const find = await layOutWindow(360, 500);
  const [, content] = find(({ type }) => type === 'View');
  // The minimum height of 101% makes 505 out of 500.
  expect(content!.bottom).toBeGreaterThan(500);
});
