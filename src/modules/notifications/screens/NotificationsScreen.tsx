import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { List } from '#/kit/lists/List';
import { ListFrame } from '#/kit/lists/ListFrame';
import { metrics } from '#/kit/theme/metrics';

import { fetchNotifications, refreshNotifications } from '../actions';
import { NotificationItem } from '../components/NotificationItem';
import { FLAGS } from '../constants';
import { isLoadingSelector, notificationsSelector } from '../selectors';

const Spacing = () => <View style={styles.spacing} />;

export function NotificationsScreen() {
  const dispatch = useAppDispatch();
  const list = useAppSelector(notificationsSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const isLoading = useAppSelector(isLoadingSelector);
  const isRefreshing = useFlag(FLAGS.REFRESHING);
  const isError = useFlag(FLAGS.ERROR);

  useEffect(() => {
    dispatch(fetchNotifications());
  }, [dispatch]);

  return (
    <ListFrame
      isLoading={isLoading}
      isError={isError}
      errorIcon="notif"
      onRetry={() => dispatch(fetchNotifications())}
    >
      <List
        data={list}
        keyExtractor={({ notificationId }) => String(notificationId)}
        renderItem={({ item }) => <NotificationItem item={item} />}
        ItemSeparatorComponent={Spacing}
        ListEmptyComponent={<EmptyContent iconName="notif" text={i18n.t('no_notifications')} />}
        paddingHorizontal={metrics.PAGE_PADDING}
        paddingVertical={metrics.PAGE_PADDING}
        withBottomSpace={isConnected}
        refreshing={isRefreshing}
        onRefresh={() => dispatch(refreshNotifications())}
      />
    </ListFrame>
  );
}

const styles = StyleSheet.create({
  spacing: { height: metrics.GRIDx2 },
});
