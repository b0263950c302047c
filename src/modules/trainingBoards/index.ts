export { trainingBoardsReducer } from './reducer';
export { trainingBoardsSaga } from './sagas';
