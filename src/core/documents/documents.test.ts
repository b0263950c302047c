import { files } from '#/platform/files';
import { rootReducer } from '#/root/store/rootReducer';

import { removeDocument, storeDocument, storeOriginalFileUri } from './documentActions';
import { documentForStepFormatter, originalFileSelector } from './documentSelectors';

it('shows a document offline once its copy exists, and keeps the original', () => {
  let state = rootReducer(undefined, storeOriginalFileUri(7, 'documents/7-1.docx'));
  const original = `${files.documentDirectory}documents/7-1.docx`;
  expect(documentForStepFormatter(state.documents, 7)).toBeUndefined();
  expect(originalFileSelector(state, 7)).toBe(original);

  state = rootReducer(state, storeDocument(7, 'document', 'documents/7-2.pdf'));
  const shown = { type: 'document', file: `${files.documentDirectory}documents/7-2.pdf` };
  expect(documentForStepFormatter(state.documents, 7)).toEqual(shown);
  expect(originalFileSelector(state, 7)).toBe(original);

  expect(rootReducer(state, removeDocument(7)).documents).toEqual({});
});
