import { act, fireEvent, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { OFFER } from '../../../../../sandbox/features/catalog/featuredOffers';
import { renderScreen } from '../../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../../tests/unit/sandbox';

startTestSandbox();

const button = (name: string) => screen.findByRole('button', { name });

it('returns from the second choice to the first with the back button', async () => {
  const { currentRoute } = await renderScreen('CatalogTraining', { trainingId: OFFER.periodsAndSessions });
  fireEvent.press(await button('Register'));
  await button('Next');
  fireEvent.press(screen.getAllByRole('radio')[0]!);
  fireEvent.press(await button('Next'));
  await button('Confirm');
  await act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  await button('Next');
  expect(currentRoute()?.name).toBe('CatalogTraining');
});
