import { act, screen } from '@testing-library/react-native';

import { storeConnectionState } from '#/core/store/connection';

import { layOutWindow } from '../../../tests/unit/layOutWindow';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

it('leaves the home indicator to the connection banner while offline', async () => {
  const { store } = await renderScreen('Home');
  await screen.findByText('MY TRAININGS');
  const getRoomBelow = async () => {
    const find = await layOutWindow(390, 844, { top: 59, left: 0, right: 0, bottom: 34 });
    return find(({ props }) => props.role === 'tablist').map(({ bottom }) => Math.round(844 - bottom));
  };
  expect(await getRoomBelow()).toEqual([34]);
  act(() => void store.dispatch(storeConnectionState(false)));
  expect(await getRoomBelow()).toEqual([0]);
});
