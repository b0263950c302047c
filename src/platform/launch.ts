import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';

/** The name that the generated native projects start. */
const NATIVE_SHELL_NAME = 'main';

export type LaunchProperties = { isHeadless?: boolean };

export const launch = (name: string, root: ComponentType<LaunchProperties>) => {
  AppRegistry.registerComponent(name, () => root);
  AppRegistry.registerComponent(NATIVE_SHELL_NAME, () => root);
};
