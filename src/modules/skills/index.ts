export { skillsReducer } from './reducer';
export { skillsSaga } from './sagas';
