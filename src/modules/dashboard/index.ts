export { dashboardReducer } from './reducer';
export { dashboardSaga } from './sagas';
