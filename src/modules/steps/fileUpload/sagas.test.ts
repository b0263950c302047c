import { waitFor } from '@testing-library/react-native';

import { ApiClient, RefusedRequest, ServerFailure } from '#/core/api/ApiClient';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { refreshTraining, storeStep, storeStepUpload } from '#/modules/learning';
import { pickers } from '#/platform/pickers';
import type { PickedFile } from '#/platform/pickers/types';

import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { selectAttachment } from './actions';

startTestSandbox();
beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
});

const report = { uri: 'file:///cache/REPORT.PDF', name: 'REPORT.PDF', size: 500_000_000 };
const stored = { fileId: 5, url: 'https://example.com/REPORT.PDF' };

const earlier = { name: 'REPORT.PDF', url: 'https://example.com/download/11304' };

type Scenario = { file?: PickedFile | null; responses?: (object | Error)[]; isConnected?: boolean };

const handIn = async ({ file = report, responses = [], isConnected = true }: Scenario) => {
  const { store, sent } = await startSignedIn();
  const toast = jest.spyOn(ToastService, 'showError').mockImplementation();
  jest.spyOn(pickers, 'pickDocument').mockResolvedValue(file);
  const send = jest.spyOn(ApiClient, 'sendWithToken').mockClear();
  for (const response of responses) {
    if (response instanceof Error) send.mockRejectedValueOnce(response);
    else send.mockResolvedValueOnce({ response, code: 200 });
  }
  store.dispatch(
    storeStep(11304, { prev: null, next: null }, { kind: 'fileupload', description: '', ...earlier }),
  );
  store.dispatch(storeConnectionState(isConnected));
  store.dispatch(selectAttachment(113, 11304));
  await waitFor(() => expect(store.getState().flags.UPLOAD_FILE_113_11304_LOADING).toBeFalsy());
  return {
    toasts: toast.mock.calls.map(([text]) => text),
    requests: send.mock.calls.length,
    stored: sent(storeStepUpload),
    refreshed: sent(refreshTraining),
  };
};

it('hands in a file of the largest size, whatever the case of its extension, and refreshes the training', async () => {
  expect(await handIn({ responses: [stored, {}, earlier] })).toEqual({
    toasts: [],
    requests: 4,
    stored: [storeStepUpload(11304, 'REPORT.PDF', stored.url)],
    refreshed: [refreshTraining(113, { silent: true })],
  });
});

it.each<[string, Scenario, string[]]>([
  ['offline', { isConnected: false }, ['No Internet connection']],
  ['cancelled', { file: null }, []],
  [
    'without an extension',
    { file: { uri: 'blob:http://a.b/c', name: 'notes', type: 'application/pdf' } },
    ['The file has an invalid extension'],
  ],
  ['too big', { file: { ...report, size: 500_000_001 } }, ['Your file is too big. Max: 500MB']],
  ['not stored', { responses: [{}] }, ['Something went wrong, please try again later']],
  ['unreadable', { responses: [new SyntaxError('<')] }, ['Something went wrong, please try again later']],
  [
    'cut off',
    { responses: [stored, new TypeError('Network request failed')] },
    ['Something went wrong, please try again later'],
  ],
  ['unavailable', { responses: [new ServerFailure(502)] }, ['Something went wrong, please try again later']],
  ['in maintenance', { responses: [new ServerFailure(503, 'Back at noon')] }, ['Back at noon']],
  [
    'not recorded',
    { responses: [stored, {}, { url: null }] },
    ['Something went wrong, please try again later'],
  ],
  [
    'not replaced',
    { file: { ...report, name: 'new.pdf' }, responses: [stored, {}, earlier] },
    ['Something went wrong, please try again later'],
  ],
  ['refused', { responses: [stored, new RefusedRequest('Too late')] }, ['Too late']],
])('leaves the step undone: %s', async (_case, scenario, toasts) => {
  expect(await handIn(scenario)).toEqual({
    toasts,
    requests: scenario.responses?.length ?? 0,
    stored: [],
    refreshed: [],
  });
});
