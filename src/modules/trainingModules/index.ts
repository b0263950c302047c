export { resetModulesOffline, resetProgressModulesOffline } from './actions';
export { modulesReducer } from './reducer';
