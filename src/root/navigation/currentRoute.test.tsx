import { act } from '@testing-library/react-native';

import { findOpenRoutes, rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

startTestSandbox();

const goBack = () => act(async () => NavigationService.goBack());

it('distinguishes a remembered screen from one above it and from a reopened one', async () => {
  const { open } = await renderScreen('Terms');
  const isStillOnTop = rememberRoute();
  await open('Policy');
  expect([isStillOnTop(), findOpenRoutes('Terms').length]).toEqual([false, 1]);
  await goBack();
  expect(isStillOnTop()).toBe(true);
  await goBack();
  await open('Terms');
  expect(isStillOnTop()).toBe(false);
});
