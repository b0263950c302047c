export { fetchNews } from './actions';
export { newsReducer } from './reducer';
export { newsSaga } from './sagas';
export {
  hasNewsSelector,
  isNewsConfigActivated,
  isNewsLoadingSelector,
  isNewsRefreshingSelector,
} from './selectors';
