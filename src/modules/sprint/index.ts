export { sprintReducer } from './reducer';
export { sprintSaga } from './sagas';
