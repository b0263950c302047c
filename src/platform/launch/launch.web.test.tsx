import { act } from 'react';
import { TouchableOpacity } from 'react-native';

import { launch } from './index';

it('presses a checkbox with the space key, as a browser does', async () => {
  const onPress = jest.fn();
  document.body.innerHTML = '<div id="root"></div>';
  await act(async () => {
    launch('box', () => <TouchableOpacity accessibilityRole="checkbox" onPress={onPress} />);
  });
  const space = new KeyboardEvent('keydown', { key: ' ', bubbles: true, cancelable: true });
  document.querySelector('[role="checkbox"]')?.dispatchEvent(space);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(space.defaultPrevented).toBe(true);
});
