export { FormPage } from './components/FormPage';
export { SharedTrainingCard } from './components/share/SharedTrainingCard';
export { usePageLayout } from './components/usePageLayout';
