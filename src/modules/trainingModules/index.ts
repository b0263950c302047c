export { resetProgressModulesOffline } from './actions';
export { modulesReducer } from './reducer';
