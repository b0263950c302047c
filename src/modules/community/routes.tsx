import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const communityTab: TabRoute = { getComponent: () => PlaceholderScreen };

export const communityRoutes = {
  CommunitySearch: { getComponent: () => PlaceholderScreen },
  EditMessage: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  MembersList: { getComponent: () => PlaceholderScreen },
  Message: { getComponent: () => PlaceholderScreen },
  AnsweredMessage: { getComponent: () => PlaceholderScreen },
  FullScreenImage: {
    getComponent: () => PlaceholderScreen,
    options: { headerShown: false, presentation: 'modal', gestureEnabled: true },
  },
} satisfies Routes;
