export { legalDocumentsReducer } from './reducer';
export { legalDocumentsSaga } from './sagas';
