import { lazy, type ReactNode, Suspense, useState, useSyncExternalStore } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { appCustomization } from '#/core/config/appCustomization';
import { getSetting } from '#/core/config/buildSettings';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import type { Persistor } from '#/core/store/persistence';
import { getPersistor, getStore, initStore } from '#/core/store/store';
import { DialogHost } from '#/kit/dialogs/DialogHost';
import { DynamicLinkListener } from '#/kit/overlays/DynamicLinkListener';
import { OfflineBanner } from '#/kit/overlays/OfflineBanner';
import { ToastHost } from '#/kit/overlays/ToastHost';
import { useStartFontsLoading } from '#/kit/theme/FontsLoader';
import { NotificationHandler } from '#/modules/push';
import { GestureRoot } from '#/platform/gestures';
import { splash } from '#/platform/splash';
import { updates } from '#/platform/updates';
import { UncoveredArea } from '#/root/app/UncoveredArea';
import { RootNavigator } from '#/root/navigation/RootNavigator';
import { rootReducer } from '#/root/store/rootReducer';
import { rootSaga } from '#/root/store/rootSaga';

// A literal check, so Metro drops the gallery from builds that don't show it.
const Gallery =
  process.env.EXPO_PUBLIC_PLAYGROUND === 'true'
    ? lazy(async () => ({ default: (await import('#/root/app/Gallery')).Gallery }))
    : () => null;

// eslint-disable-next-line no-console -- warnings and errors still go through
console.log = () => {};
CrashReporter.init();
Analytics.init();
updates.checkOnResume();

/** One store per process: Android remounts the app after the user leaves with the back button. */
const provideStore = () => {
  if (!getStore()) initStore(rootReducer, rootSaga);
  const store = getStore();
  const persistor = getPersistor();
  if (!store || !persistor) throw new Error('The store could not be created');
  if (appCustomization.app.playground) void splash.hide();
  return { store, persistor };
};

/** Renders nothing until the store is rehydrated. */
const PersistenceGate = ({ persistor, children }: { persistor: Persistor; children: ReactNode }) =>
  useSyncExternalStore(persistor.onRestored, persistor.isRestored) ? children : null;

/** Start-up shows no text, so it runs while the fonts load. The screens after it wait for both. */
const Screens = () => <RootNavigator areFontsLoading={useStartFontsLoading()} />;

export const App = () => {
  const [{ store, persistor }] = useState(provideStore);
  const isRestricted = getSetting('restrictedVersion');

  return (
    <GestureRoot style={styles.screen}>
      <SafeAreaProvider>
        <UncoveredArea>
          {appCustomization.app.playground ? (
            <Provider store={store}>
              <Suspense>
                <Gallery />
              </Suspense>
            </Provider>
          ) : (
            <Provider store={store}>
              <PersistenceGate persistor={persistor}>
                <View style={styles.screen}>
                  <StatusBar barStyle="dark-content" />
                  {!isRestricted && <NotificationHandler />}
                  {!isRestricted && <DynamicLinkListener />}
                  <Screens />
                  <ToastHost />
                  <DialogHost />
                  <OfflineBanner />
                </View>
              </PersistenceGate>
            </Provider>
          )}
        </UncoveredArea>
      </SafeAreaProvider>
    </GestureRoot>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
});
