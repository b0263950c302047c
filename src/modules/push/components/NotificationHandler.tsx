/*
 * Connects the notification service to the store and renders nothing. Once the channel and the
 * registration are ready, a received message becomes `filterNotification`, and a tap of any kind
 * becomes `handleNotification`. Unmounting removes the listeners.
 */
import { useEffect } from 'react';

import { NotificationService, type PushNotificationData } from '#/core/services/NotificationService';
import { useAppDispatch } from '#/core/store/hooks';

import { filterNotification, handleNotification } from '../actions';

/** Listens for push notifications and taps while the app is mounted. */
export const NotificationHandler = () => {
  const dispatch = useAppDispatch();

  useEffect(() => {
    let isMounted = true;
    let stopListening = () => {};

    const listen = async () => {
      await NotificationService.createNotificationChannel();
      await NotificationService.registerForPushNotifications();
      // The component may unmount during the awaits above. The cleanup has then already called the
      // empty `stopListening`, so listeners added now would never be removed.
      if (!isMounted) return;
      const open = (data: PushNotificationData) => dispatch(handleNotification(data));
      NotificationService.getInitialNotification(open);
      const stopReceived = NotificationService.onNotification((...message) =>
        dispatch(filterNotification(...message)),
      );
      const stopOpened = NotificationService.onNotificationOpened(open);
      const stopPressed = NotificationService.onNotificationForeground(open);
      stopListening = () => [stopReceived, stopOpened, stopPressed].forEach(stop => stop());
    };

    void listen();
    return () => {
      isMounted = false;
      stopListening();
    };
  }, [dispatch]);

  return null;
};
