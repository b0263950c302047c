import { type Environment, settings } from '#/core/config/settings';
import type { MainTabParams, RootParams } from '#/core/navigation/routes';

type DebugConfig = {
  ENV: Environment;
  /** The sandbox's host. */
  LOCAL_IP: string;
  /** The screen shown after startup, and its params. */
  ENTRY_SCREEN: keyof RootParams | '';
  ENTRY_PARAMS: Record<string, unknown>;
  /** The first tab of the main screen. */
  MAIN_ENTRY_SCREEN: keyof MainTabParams | '';
  DEBUG_PUSHER: boolean;
  DEBUG_BOT: boolean;
  DEBUG_SOCKET_IO: boolean;
};

export const debugConfig: DebugConfig = {
  ENV: settings.environment,
  LOCAL_IP: settings.localIp,
  ENTRY_SCREEN: 'Main',
  ENTRY_PARAMS: {},
  MAIN_ENTRY_SCREEN: 'Home',
  DEBUG_PUSHER: false,
  DEBUG_BOT: false,
  DEBUG_SOCKET_IO: false,
};
