import { existsSync } from 'node:fs';

/** Loads the app's .env files without overriding variables that are already set. */
export const loadSettingsFiles = () => {
  for (const file of ['.env.local', '.env']) if (existsSync(file)) process.loadEnvFile(file);
};

/** Dynamic lookup, because Babel inlines literal `process.env.EXPO_PUBLIC_*` references in tests too. */
const read = (name: string) => process.env[name];

/** The company socket's port, which the app reads from the same variable. */
export const readSocketPort = () => Number(read('EXPO_PUBLIC_LOCAL_SOCKET_IO_PORT'));

/** The credentials that the app must send: those of its "local" environment. */
export const readSettings = () => {
  loadSettingsFiles();
  return {
    appName: read('EXPO_PUBLIC_APP_NAME'),
    appKey: read('EXPO_PUBLIC_APP_KEY'),
    documentServiceToken: read('EXPO_PUBLIC_BOX_TOKEN'),
    linkPreviewKey: read('EXPO_PUBLIC_IFRAMELY_API_KEY'),
    channelsKey: read('EXPO_PUBLIC_LOCAL_PUSHER_APP_KEY'),
    identityPoolId: `${read('EXPO_PUBLIC_COGNITO_REGION')}:${read('EXPO_PUBLIC_LOCAL_COGNITO_POOL_ID')}`,
    chatbotSecret: read('EXPO_PUBLIC_LOCAL_SECRET_BOT_KEY'),
    socketKey: read('EXPO_PUBLIC_LOCAL_SOCKET_IO_AUTH_KEY'),
  };
};
