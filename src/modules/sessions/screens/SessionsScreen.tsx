import { useLayoutEffect, useMemo, useState } from 'react';
import { View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { BackButton } from '#/kit/buttons/BackButton';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Loader } from '#/kit/feedback/Loader';
import { Header } from '#/kit/headers/Header';
import { StepNavigationBar } from '#/kit/tabs/StepNavigationBar';
import { commonStyles } from '#/kit/theme/commonStyles';
import { goToNextElement, goToPreviousElement, type Id, moduleSelectors } from '#/modules/learning';

import {
  addSessionToCalendar,
  fetchSessions,
  refreshSessions,
  subscribeSession,
  unsubscribeSession,
} from '../actions';
import { SessionCard } from '../components/SessionCard';
import { SessionList } from '../components/SessionList';
import { useDescriptionDialog } from '../components/useDescriptionDialog';
import { getRegistrationFlag, SESSIONS_FLAGS } from '../constants';
import { sessionsListGenerator } from '../selectors';
import { useSignatureRecheck } from './useSignatureRecheck';

function ModuleNavigationBar(ids: { trainingId: number; moduleId: number }) {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const hasPrevious = useGeneratedSelector(moduleSelectors.prevStepEnabledGenerator, ids);
  const hasNext = useGeneratedSelector(moduleSelectors.nextStepEnabledGenerator, ids);
  const isLastModule = useGeneratedSelector(moduleSelectors.isLastPhysicalModuleGenerator, ids);
  return (
    <StepNavigationBar
      previousDisabled={!hasPrevious}
      nextDisabled={!hasNext}
      nextLabel={isLastModule ? i18n.t('finish') : undefined}
      isConnected={isConnected}
      onPreviousPress={() => dispatch(goToPreviousElement('sessions', ids.moduleId, ids.trainingId))}
      onNextPress={() => dispatch(goToNextElement('sessions', ids.moduleId, ids.trainingId))}
    />
  );
}

export function SessionsScreen({ route: { params } }: ScreenProps<'Sessions'>) {
  const { trainingId, moduleId, title = '' } = params;
  const dispatch = useAppDispatch();
  const sessions = useGeneratedSelector(sessionsListGenerator, { moduleId });
  const isChangingRegistration = useFlag(getRegistrationFlag(moduleId));
  const isLoading = useFlag(SESSIONS_FLAGS.loading) || isChangingRegistration;
  const isError = useFlag(SESSIONS_FLAGS.error);
  const isRefreshing = useFlag(SESSIONS_FLAGS.refreshing);
  const { openDescription, descriptionDialog } = useDescriptionDialog();
  // "Unregister" takes the place of "Register", which can itself appear under a double tap on the module's row.
  const [onFirstTap] = useState(() => createTapGuard(performance.now()));
  const [changedSessionId, setChangedSessionId] = useState<Id>();
  // The loader removes the pressed button, and its successor takes the focus.
  const changedSession = useFocusTarget(isLoading);
  const thisScreen = useMemo(() => ({ routeName: 'Sessions' as const, routeParams: params }), [params]);
  useSignatureRecheck(thisScreen);

  // A layout effect, so that the loader shows from the first frame.
  useLayoutEffect(() => {
    dispatch(fetchSessions(moduleId, thisScreen));
  }, [dispatch, moduleId, thisScreen]);

  const changeRegistration = (sessionId: Id, isRegistered: boolean) => {
    setChangedSessionId(sessionId);
    dispatch((isRegistered ? unsubscribeSession : subscribeSession)(sessionId, moduleId, trainingId));
    Analytics.logEvent(isRegistered ? 'UnsubscribeToSession' : 'SubscribeToSession', { sessionId });
  };

  return (
    <View style={commonStyles.greyScreen}>
      <Header title={title.toUpperCase()} headerLeft={<BackButton />} />
      {isLoading ? (
        <Loader />
      ) : (
        <>
          <SessionList
            data={sessions}
            renderItem={({ item }) => (
              <SessionCard
                ref={item.sessionId === changedSessionId ? changedSession : undefined}
                item={item}
                openDescription={openDescription}
                handleSubscription={(...change) => onFirstTap(() => changeRegistration(...change))}
                onDatePress={() => dispatch(addSessionToCalendar(moduleId, item.sessionId))}
              />
            )}
            isError={isError}
            refreshing={isRefreshing}
            onRefresh={() => dispatch(refreshSessions(moduleId, thisScreen))}
          />
          <ModuleNavigationBar trainingId={trainingId} moduleId={moduleId} />
          {descriptionDialog}
        </>
      )}
    </View>
  );
}
