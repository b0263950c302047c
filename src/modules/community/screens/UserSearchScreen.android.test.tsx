import { act, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';

startTestSandbox();

it('returns to the talk with the back button', async () => {
  const { open, currentRoute } = await renderScreen('Loading');
  await screen.findByText(/pitches itself/);
  await open('Search', { title: 'Direct message', talkId: 201, boardId: 13, entityId: 1 });
  await act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  await waitFor(() => expect(currentRoute()?.name).toMatch(/^Talk/));
});
