/**
 * Mocks the native modules that jest-expo doesn't, so the device implementations run in unit tests: empty
 * storage, a connected network, no push service, and no-op external services.
 */
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock('expo-secure-store', () => {
  const values = new Map<string, string>();
  return {
    getItemAsync: async (key: string) => values.get(key) ?? null,
    setItemAsync: async (key: string, value: string) => void values.set(key, value),
    deleteItemAsync: async (key: string) => void values.delete(key),
  };
});

jest.mock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock'),
);

jest.mock('@preeternal/react-native-cookie-manager', () => ({ clearAllStores: async () => true }));

// Android's implementation rejects media types with a dot, such as those of Office documents.
jest.mock('expo-media-library', () => ({
  Asset: {
    create: async (uri: string) => {
      if (/\.(docx|pptx?|xlsx?)$/.test(uri)) throw new Error('Invalid MIME type');
      return {};
    },
  },
}));
jest.mock('expo-media-library/legacy', () => ({ saveToLibraryAsync: async () => {} }));

jest.mock('@react-native-firebase/app', () => ({ getApps: () => [] }));
jest.mock('@react-native-firebase/messaging', () => ({}));
// The package's own mock accepts what its validators refuse, so only its native module is mocked.
jest.mock('react-native-notify-kit', () => {
  const { NativeModules } = jest.requireActual<{ NativeModules: Record<string, object> }>('react-native');
  const allowed = async () => ({ authorizationStatus: 1 });
  NativeModules.NotifeeApiModule = {
    getConstants: () => ({ ANDROID_API_LEVEL: 36 }),
    getNotificationSettings: jest.fn(allowed),
    requestPermission: jest.fn(allowed),
    createChannel: async () => {},
    displayNotification: jest.fn(async () => {}),
    getDisplayedNotifications: jest.fn(async () => []),
    cancelNotification: async () => {},
    cancelAllNotificationsWithIds: jest.fn(async () => {}),
    cancelDisplayedNotifications: async () => {},
    addListener() {},
    removeListeners() {},
  };
  return jest.requireActual('react-native-notify-kit');
});

jest.mock('@sentry/react-native', () => ({
  init: jest.fn(),
  setExtras: jest.fn(),
  setUser: jest.fn(),
  addEventProcessor: jest.fn(),
  addBreadcrumb: jest.fn(),
  captureMessage: jest.fn(),
  captureException: jest.fn(),
  nativeCrash: jest.fn(),
}));

jest.mock('@amplitude/analytics-react-native', () => ({
  init: jest.fn(),
  logEvent: jest.fn(),
  setUserId: jest.fn(),
  identify: jest.fn(),
  Identify: class {
    set = () => this;
  },
}));

jest.mock('@react-native-community/datetimepicker', () => () => null);
// Only the native parts, because the package's own code decides which URLs load.
jest.mock('react-native-webview/lib/RNCWebViewNativeComponent', () => ({
  __esModule: true,
  default: 'WebView',
}));
jest.mock('react-native-webview/lib/NativeRNCWebViewModule', () => ({
  __esModule: true,
  default: { shouldStartLoadWithLockIdentifier: jest.fn() },
}));
jest.mock('react-native-pdf', () => 'Pdf');
jest.mock('expo-video', () => {
  const player = { addListener: () => ({ remove: () => {} }), play: () => {}, pause: () => {} };
  return { VideoView: 'VideoView', useVideoPlayer: () => player };
});
jest.mock('expo-audio', () => jest.requireActual('./expoAudio'));

jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/lib/module/mock'));

jest.mock('@dr.pogodin/react-native-fs', () => ({ mkdir: jest.fn() }));
jest.mock('@dr.pogodin/react-native-static-server', () => ({
  __esModule: true,
  default: class {
    start = async () => 'http://127.0.0.1:8080';
    stop = async () => {};
    addStateListener = () => () => {};
  },
}));
jest.mock('react-native-zip-archive', () => ({
  listContents: async () => [{ path: 'index.html' }],
  unzip: async (_source: string, target: string) => target,
}));
jest.mock('react-native-blob-util', () => ({
  __esModule: true,
  default: { android: { actionViewIntent: async () => true } },
}));
jest.mock('expo-calendar/legacy', () => ({
  requestCalendarPermissionsAsync: async () => ({ granted: true, status: 'granted' }),
  createEventInCalendarAsync: async () => ({ action: 'saved', id: 'event' }),
}));

// The realtime clients never load, so no test opens a connection by accident.
jest.mock('#/platform/realtime', () => {
  const never = () => new Promise(() => {});
  return { realtime: { loadChannelClient: never, loadSocketClient: never, loadSocketClient2: never } };
});

// The preset's image loader still takes a callback, where React Native now expects a promise.
jest.mock('react-native/Libraries/Image/NativeImageLoaderIOS', () => ({
  __esModule: true,
  default: { getSize: async () => [320, 240] },
}));
jest.mock('react-native/Libraries/Image/NativeImageLoaderAndroid', () => ({
  __esModule: true,
  default: { getSize: async () => ({ width: 320, height: 240 }) },
}));
