import { type ReactElement, useEffect, useState } from 'react';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { Stack } from '#/root/navigation/screens';

const Failure = ({ onRetry }: { onRetry: () => void }) => (
  <ErrorView
    text={i18n.t('something_went_wrong')}
    color={colors.ravenGrey}
    buttonText={i18n.t('retry')}
    onPress={onRetry}
  />
);

/**
 * Downloads the signed-in screens once there is a session. They are one chunk, so that no screen change waits
 * for the network or fails offline, and because Expo moves whatever two chunks share into the initial download.
 */
export const useSignedInScreens = (isSignedIn: boolean): ReactElement | undefined => {
  const [screens, setScreens] = useState<ReactElement>();
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(() => {
    if (!isSignedIn || hasFailed) return;
    import('#/root/navigation/signedInScreens').then(
      ({ signedInScreens }) => setScreens(signedInScreens),
      () => setHasFailed(true),
    );
  }, [isSignedIn, hasFailed]);

  if (!isSignedIn) return undefined;
  // Waits under the name of the first check route, so that links and notifications are postponed as usual.
  return (
    screens ?? (
      <Stack.Screen name="Redirection" options={{ headerShown: false, animation: 'none' }}>
        {() => (hasFailed ? <Failure onRetry={() => setHasFailed(false)} /> : <Loader />)}
      </Stack.Screen>
    )
  );
};
