import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { device } from '#/platform/device';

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
    options: {
      headerShown: false,
      presentation: 'modal',
      // The default for a modal on iOS is a card that starts below the status bar.
      animation: device.system === 'web' ? 'none' : 'slide_from_bottom',
      gestureEnabled: true,
      // More than any screen's height: swiping down closes the picture wherever the swipe starts.
      gestureResponseDistance: 5000,
    },
  },
} satisfies Routes;
