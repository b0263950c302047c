import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import type { StackNavigationOptions } from '@react-navigation/stack';
import { useLayoutEffect } from 'react';
import { Animated } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { checkRouteListeners } from '#/core/navigation/checkGate';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { dispatchLogin } from '#/core/session/authActions';
import { isUserAuthenticatedSelector } from '#/core/session/authenticationSelectors';
import { isStartingSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { SWIPE_BACK } from '#/kit/headers/screenOptions';
import { OrientationService } from '#/kit/theme/OrientationService';
import { device } from '#/platform/device';
import { linking } from '#/root/navigation/linking';
import { renderHeader, withErrorBoundary } from '#/root/navigation/ScreenErrorBoundary';
import { withMain } from '#/root/navigation/ScreenMain';
import { signedOutScreens, Stack, startUpScreens } from '#/root/navigation/screens';
import { withoutStaleHistory } from '#/root/navigation/staleHistory';
import { useSignedInScreens } from '#/root/navigation/useSignedInScreens';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#fff' } };

const defaultOptions = ({ route }: { route: { name: string; params?: object } }): StackNavigationOptions => ({
  title: NavigationService.getScreenTitle(route),
  header: renderHeader,
  headerMode: 'screen',
  ...SWIPE_BACK,
  // Without `flex: 1`, a screen grows with its content in the browser and its header scrolls away.
  cardStyle: { flex: 1, ...(device.system === 'ios' && { backgroundColor: '#fff', opacity: 1 }) },
});

// Each tab has a main landmark of its own, beside the tab bar.
const screenLayout = (props: Parameters<typeof withMain>[0] & { route: { name: string } }) =>
  props.route.name === 'Main' ? withErrorBoundary(props) : withMain(props);

const useScreens = (areFontsLoading: boolean) => {
  const isStarting = useAppSelector(isStartingSelector);
  const isAuthenticated = useAppSelector(isUserAuthenticatedSelector);
  const signedInScreens = useSignedInScreens(isAuthenticated);
  if (isStarting || areFontsLoading) return startUpScreens;
  return signedInScreens ?? signedOutScreens;
};

const onReady = () => NavigationService.setCurrentScreen(navigationRef.getCurrentRoute()?.name);

const still = new Animated.Value(0);

/**
 * iPhones apply a new animated style only when the next native animation starts. Until then, a page could stay where
 * the screen above it had moved it.
 */
const applyAnimatedStyles = () => {
  if (device.system !== 'ios') return;
  Animated.timing(still, { toValue: 0, duration: 0, useNativeDriver: true }).start();
};

const handleRouteChange = () => {
  applyAnimatedStyles();
  const route = navigationRef.getCurrentRoute();
  if (!route || route.name === NavigationService.getCurrentScreen()) return;
  const report = { routeName: route.name, params: NavigationService.getAllParams({ route }) };
  CrashReporter.captureNavigationBreadcrumb(report);
  Analytics.logNavigationEvent(report);
  NavigationService.setCurrentScreen(route.name);
  OrientationService.onScreenChanged(route.name);
};

export const RootNavigator = ({ areFontsLoading = false }) => {
  const dispatch = useAppDispatch();
  const screens = useScreens(areFontsLoading);

  useLayoutEffect(() => {
    dispatch(dispatchLogin());
  }, [dispatch]);

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      direction={isRTLMode() ? 'rtl' : 'ltr'}
      linking={linking}
      documentTitle={{ enabled: false }}
      onReady={onReady}
      onStateChange={handleRouteChange}
    >
      <Stack.Navigator
        screenOptions={defaultOptions}
        screenListeners={checkRouteListeners}
        screenLayout={screenLayout}
        UNSTABLE_router={withoutStaleHistory}
      >
        {screens}
      </Stack.Navigator>
    </NavigationContainer>
  );
};
