import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';

import type { LaunchProperties } from './launch';

export const launch = (name: string, root: ComponentType<LaunchProperties>) => {
  AppRegistry.registerComponent(name, () => root);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
};
