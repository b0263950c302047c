export { endOfBotConversationAction, subscribeToNewMessages } from './actions';
export { botReducer } from './reducer';
export { botSagas } from './sagas';
export { isBexaActivatedSelector } from './selectors';
