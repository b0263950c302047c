import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import {
  isBexaHiddenSelector,
  userIdSelector,
  usernameSelector,
  userSelector,
} from '#/core/profile/profileSelectors';
import type { RootState } from '#/core/store/state';
import { illustrations } from '#/images/images';

import type { ChatMessage } from './types';

export const COACH = { _id: 'orvanta-bexa', name: 'Bexa', avatar: illustrations.bexa };

/** The company offers the coach in the app and the learner has not hidden it. */
export const isBexaActivatedSelector = createSelector(
  settingGenerator('bot', 'activated'),
  settingGenerator('bot', 'widget'),
  isBexaHiddenSelector,
  (activated, widget, isHidden) => Boolean(activated && widget && !isHidden),
);

export const unReadMessageSelector = (state: RootState) => state.bot.unreadMessage;
export const unseenMessageSelector = (state: RootState) => state.bot.unseenMessage;

export const bexaNotificationCountSelector = (state: RootState) =>
  unseenMessageSelector(state) || unReadMessageSelector(state);

export const botMessagesSelector = (state: RootState) => state.bot.messages;

export const conversationCredentialsSelector = ({ bot: { conversationId, token } }: RootState) => ({
  conversationId,
  token,
});

/** The learner's identity as sent to the coach. Undefined without a profile. */
export const learnerIdentitySelector = createSelector([userIdSelector, usernameSelector], (id, name) =>
  id ? { id: `o_${id}`, name, role: 'user' } : undefined,
);

/** The messages, newest first, each with its sender. */
export const messagesSelector = createSelector(
  [botMessagesSelector, userSelector, learnerIdentitySelector],
  (messages, { id, displayName, img }, identity): ChatMessage[] => {
    const learner = { _id: String(id), name: displayName, avatar: img ? { uri: img } : undefined };
    return messages.map(message => ({ ...message, user: message.userId === identity?.id ? learner : COACH }));
  },
);
