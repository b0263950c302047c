const read = (name: string, byDefault: string) => process.env[name] ?? byDefault;

/** What the application must present to this platform: the settings of its "local" environment. */
export const readSettings = () => ({
  appName: read('EXPO_PUBLIC_APP_NAME', 'fennick-app'),
  appKey: read('EXPO_PUBLIC_APP_KEY', 'Kq9vTmZa2HcWn5LdRy3PfGx7JbUk6Et1Np'),
  documentServiceToken: read('EXPO_PUBLIC_BOX_TOKEN', 'Fh3QeN9uVb6TzLm2Wd8KpRj5Ys1GcHo4'),
  socketKey: read(
    'EXPO_PUBLIC_LOCAL_SOCKET_IO_AUTH_KEY',
    '8e3b0c6f1a97d42e5b08f3c1d6a97e20b4f5c8139a6d0e72c51f8b4a3e906d17',
  ),
});
