export { BexaBadge } from './components/BexaBadge';
export { BexaWelcomeMessage } from './components/BexaWelcomeMessage';
