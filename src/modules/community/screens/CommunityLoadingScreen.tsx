/*
 * Dispatches the start of the community and shows its progress from flags in the store: a loader,
 * an error with a retry, or a text for an empty community. The list frame gets no content of its
 * own, as the talks have their own routes. The start is dispatched on mount, on a change of the
 * requested ids, on a retry and on a return to the page.
 */
import type { RouteProp } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { ListFrame } from '#/kit/lists/ListFrame';
import { device } from '#/platform/device';

import { initCommunity } from '../actions';
import { TalkHeader } from '../components/talk/TalkHeader';
import { FLAGS } from '../constants';

/** Starts the community, which replaces this route with a talk. */
export function CommunityLoadingScreen({ route }: { route: RouteProp<CommunityDrawerParams, 'Loading'> }) {
  const { talkId, boardId, entityId } = route.params ?? {};
  const dispatch = useAppDispatch();
  const isStarting = useAppSelector(createFlagSelector(FLAGS.COMMUNITY_LOADING, true));
  const hasFailed = useFlag(FLAGS.COMMUNITY_ERROR);
  const hasAccess = useFlag(FLAGS.COMMUNITY_HAS_ACCESS);
  const talksUnavailable = useFlag(FLAGS.COMMUNITY_TALKS_UNAVAILABLE);

  // The callback changes only with the ids, and the effect below follows it. Opening the route for
  // another talk therefore starts again, while new params with equal ids do not.
  const init = useCallback(() => {
    dispatch(initCommunity(talkId, boardId, entityId));
  }, [dispatch, talkId, boardId, entityId]);
  useEffect(init, [init]);
  useRefreshOnReturn(() => {
    // A start that is still running is left to finish instead of being dispatched twice.
    if (!isStarting) init();
  });

  // Without talks, the page stays as it is while it looks for some again.
  const isKnownEmpty = talksUnavailable && !talkId;
  // On a return to an empty page, `isStarting` is true but `isKnownEmpty` hides the loader. With a
  // requested talk such as 206, `isKnownEmpty` is false and the loader shows.
  const isLoading = isStarting && !isKnownEmpty;
  const isError = hasFailed && !isKnownEmpty;
  // The menu may list other talks, and it can be refreshed.
  const needsMenuButton = hasAccess && talksUnavailable && !isLoading && !isError && !device.isTablet;
  // Missing access outranks a failure: the frame gets an error only with access and counts as
  // empty without it.
  const emptyText = i18n.t(hasAccess ? 'prerequisites_community_access' : 'community_deactivated');
  return (
    <View style={styles.page}>
      <HiddenTitle title={i18n.t('community')} />
      {needsMenuButton ? <TalkHeader /> : <StatusBarSpacer />}
      <ListFrame
        isLoading={isLoading}
        isError={hasAccess && isError}
        errorIcon="forum"
        onRetry={init}
        isEmpty={!hasAccess || talksUnavailable}
        empty={<EmptyContent iconName="forum" text={emptyText} />}
      >
        {null}
      </ListFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.polarGrey },
});
