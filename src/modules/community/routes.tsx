import type { Routes, TabRoute } from '#/core/navigation/routeConfig';

import { AnsweredMessageScreen } from './screens/AnsweredMessageScreen';
import { CommunitySearchScreen } from './screens/CommunitySearchScreen';
import { EditMessageScreen } from './screens/EditMessageScreen';
import { ForumNavigator } from './screens/ForumNavigator';
import { FullScreenImageScreen } from './screens/FullScreenImageScreen';
import { MembersListScreen } from './screens/MembersListScreen';
import { MessageScreen } from './screens/MessageScreen';

export const communityTab: TabRoute = { getComponent: () => ForumNavigator };

export const communityRoutes = {
  CommunitySearch: { getComponent: () => CommunitySearchScreen },
  EditMessage: { getComponent: () => EditMessageScreen, options: { headerShown: false } },
  MembersList: { getComponent: () => MembersListScreen },
  Message: { getComponent: () => MessageScreen },
  AnsweredMessage: { getComponent: () => AnsweredMessageScreen },
  FullScreenImage: {
    getComponent: () => FullScreenImageScreen,
    options: { headerShown: false, presentation: 'modal', gestureEnabled: true },
  },
} satisfies Routes;
