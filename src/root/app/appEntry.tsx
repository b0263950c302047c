import { LogBox } from 'react-native';

import { getSetting } from '#/core/config/buildSettings';
import { NotificationService } from '#/core/services/NotificationService';
import { launch } from '#/platform/launch';
import type { LaunchProperties } from '#/platform/launch/types';
import { splash } from '#/platform/splash';
import { App } from '#/root/app/App';

const WARNINGS_OF_PACKAGES = [
  /^Require cycle: node_modules/,
  /EventEmitter\.removeListener/,
  /componentWill\w+ has been renamed/,
  /^InteractionManager has been deprecated/,
];

/** A headless launch, such as for a push message, renders no UI. */
const Root = ({ isHeadless }: LaunchProperties) => (isHeadless ? null : <App />);

export const appEntry = () => {
  splash.keep();
  if (!getSetting('restrictedVersion')) NotificationService.onNotificationBackground();
  LogBox.ignoreLogs(WARNINGS_OF_PACKAGES);
  launch(getSetting('name'), Root);
};
