import { act, waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';

import { downloadOriginalDocument } from '#/core/documents/documentActions';
import { findOpenRoutes, rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { RootState } from '#/core/store/state';
import { showTrainingProgram } from '#/modules/catalog/actions';
import { downloadLegalDocument } from '#/modules/legalDocuments';
import { FLAGS } from '#/modules/legalDocuments/constants';
import { files } from '#/platform/files';
import { links } from '#/platform/links';

import { OFFER } from '../../../sandbox/features/catalog/featuredOffers';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';

const sandbox = startTestSandbox();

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

it.each<[name: string, action: { type: string }, path: string, isLoading: (state: RootState) => unknown]>([
  [
    'The original of a document',
    downloadOriginalDocument(9002, 11902),
    '/box/2.0/files/9002',
    ({ steps }) => steps.items[11902]?.isDocumentDownloading,
  ],
  [
    'A training program',
    showTrainingProgram(OFFER.direct),
    '/documents/getTrainingProgram',
    ({ flags }) => flags[`CATALOG_TRAINING_PROGRAM_${OFFER.direct}_LOADING`],
  ],
  [
    'A legal document',
    downloadLegalDocument(8001),
    '/documents/downloadDocument',
    ({ flags }) => flags[FLAGS.downloading],
  ],
])('%s opens unless the learner has left the page meanwhile', async (_name, action, path, isLoading) => {
  jest.spyOn(files, 'download').mockImplementation(async (_url, uri) => {
    await files.writeText(uri, '');
    return { status: 200, headers: {} };
  });
  const openings = [
    jest.spyOn(links, 'open').mockClear().mockResolvedValue(),
    jest.spyOn(Share, 'share').mockClear().mockResolvedValue({ action: 'sharedAction' }),
  ];
  const countOpenings = () => openings.reduce((count, { mock }) => count + mock.calls.length, 0);
  const { open, store } = await renderScreen('Terms');
  const release = sandbox.control.hold({ path });
  store.dispatch(action);
  await open('Policy');
  expect(isLoading(store.getState())).toBe(true);
  release();
  await waitFor(() => expect(isLoading(store.getState())).toBe(false));
  expect(countOpenings()).toBe(0);

  store.dispatch(action);
  await waitFor(() => expect(countOpenings()).toBe(1));
});
