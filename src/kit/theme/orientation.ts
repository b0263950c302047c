import { use, useSyncExternalStore } from 'react';
import { Dimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { orientation } from '#/platform/orientation';

import { getDefaultStatusBarHeight } from './deviceSpaces';
import { OrientationService, type ScreenOrientation } from './OrientationService';

function subscribeToDimensions(listener: () => void) {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
}

const getScreenWidth = () => orientation.screenSize().width;
const getScreenHeight = () => orientation.screenSize().height;
const getWindowWidth = () => Dimensions.get('window').width;

/** Also renders again with a new window size or status bar height: `metrics` derives sizes from them. */
export function useScreenOrientation(): ScreenOrientation {
  use(SafeAreaInsetsContext);
  useSyncExternalStore(subscribeToDimensions, getWindowWidth);
  return useSyncExternalStore(subscribeToDimensions, OrientationService.getScreenOrientation);
}

export function useScreenDimensions(minusLandscapeStatusBar = false) {
  const isLandscape = useScreenOrientation() === OrientationService.LANDSCAPE;
  const width = useSyncExternalStore(subscribeToDimensions, getScreenWidth);
  const screenHeight = useSyncExternalStore(subscribeToDimensions, getScreenHeight);
  const takenWidth = minusLandscapeStatusBar && isLandscape ? getDefaultStatusBarHeight() : 0;
  return { screenWidth: width - takenWidth, screenHeight };
}
