export { TrainingHeader } from './components/TrainingHeader';
