import { act, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { type Box, layOut } from '../../../tests/routes/layout';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

const PHONE = { width: 640, height: 360, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

const findTabBar = (box: Box): Box | undefined =>
  box.children.some(({ children }) => children.some(({ element }) => element.props.role === 'tablist'))
    ? box
    : box.children.map(findTabBar).find(Boolean);

it('leaves its room to the page while the keyboard is open', async () => {
  await renderScreen('Home');
  await screen.findAllByRole('tab');
  const getHeight = async () => findTabBar(await layOut(PHONE))?.height;
  const move = (event: string, height: number) =>
    act(async () => DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 360 - height, height } }));

  const height = await getHeight();
  expect(height).toBeGreaterThan(40);
  await move('keyboardDidShow', 200);
  expect(await getHeight()).toBe(0);
  await move('keyboardDidHide', 0);
  await waitFor(async () => expect(await getHeight()).toBe(height));
});
