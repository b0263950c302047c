export { objectivesReducer } from './reducer';
export { objectivesSaga } from './sagas';
