// In development `expo` registers a fallback as "main" when it loads. With inline requires that would
// happen after `launch` and replace the app.
import 'expo';

import { type ComponentType, createElement, useSyncExternalStore } from 'react';
import { AppRegistry, Platform } from 'react-native';

import { appState } from '#/platform/appState';
import type { LaunchProperties } from './types';

/** The component name that the generated native projects launch. */
const NATIVE_SHELL_NAME = 'main';

let wasSeen = Platform.OS !== 'ios';

/** iOS also launches the whole app in the background, for example to deliver a push notification. */
const isUnseen = () => {
  wasSeen ||= appState.current() !== 'background';
  return !wasSeen;
};

export const launch = (name: string, root: ComponentType<LaunchProperties>) => {
  const Launched = (properties: LaunchProperties) => {
    const isHeadless = useSyncExternalStore(appState.subscribe, isUnseen);
    return createElement(root, { isHeadless, ...properties });
  };
  AppRegistry.registerComponent(name, () => Launched);
  AppRegistry.registerComponent(NATIVE_SHELL_NAME, () => Launched);
};
