export { InAppPage } from './components/InAppPage';
export { NewsCarousel } from './components/NewsCarousel';
