import type { NavigationAction } from '@react-navigation/native';

import { CHECK_ROUTES } from '#/core/navigation/routes';

let isAppReset = false;

/** Marks the resets that `reset` dispatches as the app's own, as opposed to the browser's history or a link. */
export const asAppReset = (reset: () => void) => {
  isAppReset = true;
  try {
    reset();
  } finally {
    isAppReset = false;
  }
};

export const isAppResetting = () => isAppReset;

type BeforeRemoveEvent = { data: { action: NavigationAction }; preventDefault: () => void };

/** Screen listeners that keep the browser's history and links from replacing a check route. */
export const checkRouteListeners = ({ route }: { route: { name: string } }) => ({
  beforeRemove: ({ data, preventDefault }: BeforeRemoveEvent) => {
    if (CHECK_ROUTES.includes(route.name) && data.action.type === 'RESET' && !isAppReset) preventDefault();
  },
});
