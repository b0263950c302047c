import { existsSync } from 'node:fs';

/** Brings in the settings that the application reads; what is set already stays. */
export const loadSettingsFiles = () => {
  for (const file of ['.env.local', '.env']) if (existsSync(file)) process.loadEnvFile(file);
};

/** The application's compiler, which also compiles the tests, would replace a variable that is written out. */
const read = (name: string) => process.env[name];

/** What the application must present to this platform: the settings of its "local" environment. */
export const readSettings = () => {
  loadSettingsFiles();
  return {
    appName: read('EXPO_PUBLIC_APP_NAME'),
    appKey: read('EXPO_PUBLIC_APP_KEY'),
    documentServiceToken: read('EXPO_PUBLIC_BOX_TOKEN'),
    channelsKey: read('EXPO_PUBLIC_LOCAL_PUSHER_APP_KEY'),
    socketKey: read('EXPO_PUBLIC_LOCAL_SOCKET_IO_AUTH_KEY'),
  };
};
