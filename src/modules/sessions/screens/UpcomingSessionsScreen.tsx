import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';

import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';
import { commonStyles } from '#/kit/theme/commonStyles';

import { fetchUpcomingSessions, refreshUpcomingSessions } from '../actions';
import { SessionList } from '../components/SessionList';
import { UpcomingSessionItem } from '../components/UpcomingSessionItem';
import { UPCOMING_FLAGS } from '../constants';
import { type UpcomingSessionRow, upcomingSessionsGenerator } from '../selectors';

const renderItem = ({ item }: { item: UpcomingSessionRow }) => <UpcomingSessionItem item={item} />;

export function UpcomingSessionsScreen() {
  const dispatch = useAppDispatch();
  const [rowsSelector] = useState(upcomingSessionsGenerator);
  const rows = useAppSelector(rowsSelector);
  const isLoading = useFlag(UPCOMING_FLAGS.loading);
  const isError = useFlag(UPCOMING_FLAGS.error);
  const isRefreshing = useFlag(UPCOMING_FLAGS.refreshing);

  const onOpen = useEffectEvent(() => {
    dispatch(
      rows.length > 0 ? refreshUpcomingSessions(undefined, { silent: true }) : fetchUpcomingSessions(),
    );
  });
  // A layout effect, so that the loader shows from the first frame.
  useLayoutEffect(() => onOpen(), []);

  return (
    <View style={commonStyles.greyScreen}>
      {isLoading ? (
        <Loader />
      ) : (
        <SessionList
          data={rows}
          renderItem={renderItem}
          isError={isError && rows.length === 0}
          refreshing={isRefreshing}
          onRefresh={() => dispatch(refreshUpcomingSessions())}
          withBottomSpace
        />
      )}
    </View>
  );
}
