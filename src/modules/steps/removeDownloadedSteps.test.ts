import { runSaga } from 'redux-saga';

import { files } from '#/platform/files';
import { rootReducer } from '#/root/store/rootReducer';

import { removeDownloadedSteps } from './removeDownloadedSteps';

const scormItems = {
  4: { offlineData: {}, offlineUIs: [] },
  5: { offlineData: { 'cmi.score.raw': '80' }, offlineUIs: [], isQueued: true },
  6: { offlineData: {}, offlineUIs: [{ bookmark: 3 }] },
};

const run = async () => {
  const actions: { type: string; payload?: object }[] = [];
  const state = { ...rootReducer(undefined, { type: 'start' }), scorm: { items: scormItems } };
  const io = { dispatch: (action: { type: string }) => actions.push(action), getState: () => state };
  const isDone = await runSaga(io, removeDownloadedSteps).toPromise();
  return { isDone, actions };
};

it('removes the files and their records, but keeps unsent results', async () => {
  const pictures = `${files.documentDirectory}images`;
  await files.makeDirectory(`${pictures}/step`);
  await files.makeDirectory(`${pictures}/home`);
  await files.makeDirectory(`${files.documentDirectory}scorm/5`);

  const { isDone, actions } = await run();
  expect(isDone).toBe(true);
  expect(await files.list(pictures)).toEqual(['home']);
  expect(await files.exists(`${files.documentDirectory}scorm`)).toBe(false);
  expect(actions.filter(({ type }) => /SCORM/.test(type))).toEqual([
    { type: 'RESET_SCORM_BY_ID', payload: { stepId: '4' } },
  ]);
  expect(actions.map(({ type }) => type)).toEqual(
    expect.arrayContaining([
      'REMOVE_FILES_BY_SCREEN',
      'REMOVE_ALL_DOCUMENTS',
      'RESET_STEPS_OFFLINE',
      'RESET_MODULES_OFFLINE',
    ]),
  );
});

it("keeps the records when the files can't be removed", async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(files, 'remove').mockRejectedValue(new Error('The device refuses'));
  expect(await run()).toEqual({ isDone: false, actions: [] });
});
