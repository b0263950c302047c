import { useSyncExternalStore } from 'react';
import { Dimensions } from 'react-native';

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

/** Also renders again when the window is resized, as in split view: `metrics` derives widths from both. */
export function useScreenOrientation(): ScreenOrientation {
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
