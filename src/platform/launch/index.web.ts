// Enables loading of async chunks.
import 'expo';

import { type ComponentType, createElement } from 'react';
import { AppRegistry, View } from 'react-native';

import { direction } from '#/platform/direction';
import type { LaunchProperties } from './types';

/** react-native-web takes the direction from an ancestor view, not from the document. */
const page = { dir: direction.isRTL() ? 'rtl' : 'ltr', style: { flex: 1 } };

/** react-native-web handles Space only for buttons; elsewhere it scrolls the page. */
const pressedBySpace = ['checkbox', 'radio', 'switch', 'tab'].map(role => `div[role="${role}"]`).join();

const pressWithSpace = (event: KeyboardEvent) => {
  const { key, repeat, target } = event;
  if (key !== ' ' || !(target instanceof HTMLElement) || !target.matches(pressedBySpace)) return;
  event.preventDefault();
  if (!repeat) target.click();
};

export const launch = (name: string, root: ComponentType<LaunchProperties>) => {
  const Page: ComponentType<LaunchProperties> = properties =>
    createElement(View, page, createElement(root, properties));
  document.addEventListener('keydown', pressWithSpace);
  AppRegistry.registerComponent(name, () => Page);
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
};
