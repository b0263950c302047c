export { ScormStepBody } from './components/ScormStepBody';
