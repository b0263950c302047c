import { act, screen } from '@testing-library/react-native';

import { api } from '#/core/api/api';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { updateTrainingViewDetails } from '../sagas/training';

const sandbox = startTestSandbox();

const start = async () => {
  const { run, open } = await renderScreen('Terms');
  const STATE = { state: 'success', date: '2026-03-02 09:00:00' };
  return {
    find: (text: RegExp) => screen.findByText(text, {}, { timeout: 10_000 }),
    complete: async (...stepIds: number[]) => {
      for (const id of stepIds) await run(() => api.post(`/userstepstates/UniqueUSS/${id}`, STATE)).result;
    },
    refresh: () => act(() => run(() => updateTrainingViewDetails(108)).result),
    openEnd: () => open('TrainingEnd', { trainingId: 108, title: 'Ready for the trail' }),
    checks: () => sandbox.control.requests('/trainingsubscriptions/checkIfEndedTrainingV5').length,
  };
};

it('checks the end again, once, if the last result arrives later', async () => {
  const { find, complete, refresh, openEnd, checks } = await start();
  await complete(10801, 10802, 10803);
  await openEnd();
  await find(/^Be careful/);

  await complete(10804);
  await refresh();
  await find(/^Congratulations/);
  await refresh();
  expect(screen.getByText(/^Congratulations/)).toBeTruthy();
  expect(checks()).toBe(1);
});

it('checks the end once if the stored training lacks the last result', async () => {
  const { find, complete, refresh, openEnd, checks } = await start();
  await refresh();
  await complete(10801, 10802, 10803, 10804);
  await openEnd();
  await find(/^Congratulations/);
  expect(checks()).toBe(1);
});
