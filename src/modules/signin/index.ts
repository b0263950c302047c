export { FieldError } from './components/FieldError';
