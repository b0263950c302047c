export { fetchNews } from './actions';
export { InAppPage } from './components/InAppPage';
export { NewsCarousel } from './components/NewsCarousel';
export { newsReducer } from './reducer';
export { newsSaga } from './sagas';
export {
  hasNewsSelector,
  isNewsConfigActivated,
  isNewsLoadingSelector,
  isNewsRefreshingSelector,
} from './selectors';
