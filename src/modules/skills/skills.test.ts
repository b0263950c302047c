import { waitFor } from '@testing-library/react-native';

import { storeConnectionState } from '#/core/store/connection';

import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { fetchAssessments, fetchSkills, loadMoreAssessments, loadMoreSkills, refreshSkills } from './actions';
import { skillsSaga } from './sagas';
import { assessmentsGenerator, skillsGenerator } from './selectors';

const sandbox = startTestSandbox();

const start = async (trainingId: number) => {
  const { store } = await startSignedIn({ username: 'veteran', watchers: skillsSaga });
  const flag = (name: string) => store.getState().flags[name];
  const settle = (name: string) => waitFor(() => expect(flag(name)).toBe(false));
  store.dispatch(fetchSkills(trainingId));
  await settle(`SKILLS_${trainingId}_LOADING`);
  return { store, flag, settle };
};

it('drops a next page that a refresh overtakes, then pages to the end', async () => {
  const { store, flag, settle } = await start(120);
  store.dispatch(loadMoreSkills(120));
  store.dispatch(refreshSkills(120));
  await settle('SKILLS_120_REFRESHING');
  await settle('SKILLS_120_IS_LOADING_MORE');
  expect(skillsGenerator()(store.getState(), 120)).toHaveLength(20);

  store.dispatch(loadMoreSkills(120));
  await settle('SKILLS_120_IS_LOADING_MORE');
  expect(skillsGenerator()(store.getState(), 120)).toHaveLength(30);
  expect(flag('SKILLS_120_HAS_LOADED_ALL')).toBe(true);
  expect(sandbox.control.requests('/skills/mobile/getSkillsByTraining/120')).toHaveLength(4);
});

it('keeps the assessments through a refetch of the skills, and shows only those offline', async () => {
  const { store, flag, settle } = await start(101);
  store.dispatch(fetchAssessments(101, 10101));
  await settle('ASSESSMENTS_101_10101_LOADING');
  store.dispatch(loadMoreAssessments(101, 10101));
  await settle('ASSESSMENTS_101_10101_IS_LOADING_MORE');
  store.dispatch(fetchSkills(101));
  await settle('SKILLS_101_LOADING');

  store.dispatch(storeConnectionState(false));
  store.dispatch(fetchAssessments(101, 10101));
  store.dispatch(fetchAssessments(101, 10102));

  expect(assessmentsGenerator()(store.getState(), { trainingId: 101, skillId: 10101 })).toHaveLength(23);
  expect([flag('ASSESSMENTS_101_10101_ERROR'), flag('ASSESSMENTS_101_10102_ERROR')]).toEqual([false, true]);
});
