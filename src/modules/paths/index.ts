export { formatTrainingForCard, reducerToSelector } from './cards';
export {
  formatTraining,
  formatTrainingPathItem,
  type HomeTraining,
  type HomeTrainingResponse,
  type TrainingPath,
  type TrainingPathResponse,
} from './formatters';
export { pathsReducer } from './reducer';
export { pathsSaga } from './sagas';
