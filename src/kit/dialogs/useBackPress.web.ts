/** Browsers have no back button that a page could handle. */
export const useBackPress = (_isActive: boolean, _onBack: () => void) => {};
export const useLeavingGuard = (_isActive: boolean) => {};
