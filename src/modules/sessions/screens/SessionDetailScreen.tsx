import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { useOnReconnect } from '#/core/store/useOnReconnect';
import { BackButton } from '#/kit/buttons/BackButton';
import { Loader } from '#/kit/feedback/Loader';
import { Header } from '#/kit/headers/Header';
import { commonStyles } from '#/kit/theme/commonStyles';

import {
  addUpcomingSessionToCalendar,
  checkPendingSignature,
  fetchUpcomingSessions,
  refreshUpcomingSessions,
} from '../actions';
import { SessionCard } from '../components/SessionCard';
import { SessionList } from '../components/SessionList';
import { useDescriptionDialog } from '../components/useDescriptionDialog';
import { getSignaturesFlagKey, UPCOMING_FLAGS } from '../constants';
import { upcomingSessionDetailGenerator } from '../selectors';
import { useSignatureRecheck } from './useSignatureRecheck';

export function SessionDetailScreen({ route: { params } }: ScreenProps<'SessionDetail'>) {
  const { sessionId, title = '' } = params;
  const dispatch = useAppDispatch();
  const item = useGeneratedSelector(upcomingSessionDetailGenerator, { sessionId });
  const isChecking = useFlag(getSignaturesFlagKey('FETCH_LOADING', sessionId));
  const isLoading = useFlag(UPCOMING_FLAGS.loading) || isChecking;
  const isRefreshing = useFlag(UPCOMING_FLAGS.refreshing);
  const [wasPulled, setWasPulled] = useState(false);
  const { openDescription, descriptionDialog } = useDescriptionDialog();

  const thisScreen = { routeName: 'SessionDetail' as const, routeParams: params };
  useSignatureRecheck(thisScreen);

  const load = (options?: { silent: boolean }) => {
    // A fetch would also replace the list below this page by its loader, or by an error.
    dispatch(item ? refreshUpcomingSessions(sessionId, options) : fetchUpcomingSessions());
    dispatch(checkPendingSignature(sessionId, thisScreen));
  };
  const onOpen = useEffectEvent(() => load({ silent: true }));
  // A layout effect, so that the loader shows from the first frame.
  useLayoutEffect(() => onOpen(), [sessionId]);
  useOnReconnect(() => {
    if (!item) dispatch(fetchUpcomingSessions());
  });

  return (
    <View style={commonStyles.greyScreen}>
      <Header title={title.toUpperCase()} headerLeft={<BackButton />} />
      {isLoading && !wasPulled ? (
        <Loader />
      ) : (
        <>
          <SessionList
            data={item && [item]}
            renderItem={({ item: session }) => (
              <SessionCard
                item={session}
                openDescription={openDescription}
                onDatePress={() => dispatch(addUpcomingSessionToCalendar(sessionId))}
              />
            )}
            isError={!item}
            refreshing={isLoading || isRefreshing}
            onRefresh={() => {
              setWasPulled(true);
              load();
            }}
            withBottomSpace
          />
          {descriptionDialog}
        </>
      )}
    </View>
  );
}
