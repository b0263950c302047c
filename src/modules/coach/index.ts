export { endOfBotConversationAction, subscribeToNewMessages } from './actions';
export { BexaBadge } from './components/BexaBadge';
export { BexaWelcomeMessage } from './components/BexaWelcomeMessage';
export { botReducer } from './reducer';
export { botSagas } from './sagas';
export { isBexaActivatedSelector } from './selectors';
