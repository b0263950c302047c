import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

const getTabsKey = (state: unknown) => {
  const [first] = (state as Partial<NavigationState> | undefined)?.routes ?? [];
  return first?.name === 'Main' ? first.key : undefined;
};

/**
 * The browser's history restores whole navigation states, even those of a learner who has signed out, whose
 * params can hold an access token. Such a state has other tabs at its root, and leads to the current tabs.
 */
export const withoutStaleHistory = <State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction(state, action, options) {
    const current = getTabsKey(state);
    const restored = action.type === 'RESET' ? getTabsKey(action.payload) : undefined;
    return current && restored && restored !== current
      ? { ...state, index: 0, routes: state.routes.slice(0, 1) }
      : router.getStateForAction(state, action, options);
  },
});
