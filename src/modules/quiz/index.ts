export { examSagas } from './sagas';
