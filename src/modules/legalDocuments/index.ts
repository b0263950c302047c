export { downloadLegalDocument } from './actions';
export { legalDocumentsReducer } from './reducer';
export { legalDocumentsSaga } from './sagas';
