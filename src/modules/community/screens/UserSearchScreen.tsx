import { type RouteProp, useFocusEffect, useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type FlatList, type ListRenderItem, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { useBackPress } from '#/kit/dialogs/useBackPress';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { EmptySearch } from '#/kit/feedback/EmptySearch';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { useDebouncedValue } from '#/kit/forms/useDebouncedValue';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { fetchUsersList, loadMoreUsers, refreshUsers, searchUser } from '../actions';
import { UserRow } from '../components/people/UserRow';
import { SearchBox } from '../components/SearchBox';
import { TalkHeader } from '../components/talk/TalkHeader';
import { FLAGS, NB_MESSAGES_PER_FETCH, USERS_FLAGS } from '../constants';
import { onTalkPress } from '../navActions';
import { lastShownUserSelector } from '../selectors/records';
import { type PersonRow, usersListSelector } from '../selectors/views';

const renderUser: ListRenderItem<PersonRow> = ({ item }) => <UserRow user={item} />;

/** Mounted after each unfiltered fetch, so it starts without a search term. */
function UserSearch() {
  const dispatch = useAppDispatch();
  const users = useAppSelector(usersListSelector);
  const lastShownUser = useAppSelector(lastShownUserSelector);
  const { isLoading, isError, ...paging } = useListFlags(USERS_FLAGS);
  const [term, setTerm] = useState('');
  const search = useDebouncedValue(term, metrics.SEARCH_DEBOUNCE_DURATION);
  const isSearching = useFlag(FLAGS.USERS_SEARCH_LOADING) || term !== search;
  const isConnected = useAppSelector(isConnectedSelector);
  // Offline, it stays behind what is typed until the connection returns.
  const [requested, setRequested] = useState(isConnected ? search : null);
  const isUnavailable = search !== requested && !isConnected;
  const showsUsers = !search || !isUnavailable;
  const sent = useRef(requested);
  const list = useRef<FlatList<PersonRow>>(null);

  if (search !== requested && isConnected) setRequested(search);

  useEffect(() => {
    if (requested !== null && requested !== sent.current) dispatch(searchUser(requested));
    sent.current = requested;
  }, [dispatch, requested]);

  // At the first keystroke, and again when the results arrive.
  useLayoutEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [isSearching]);

  const empty =
    term && !isUnavailable ? (
      <EmptySearch text={i18n.t('no_users')} width={device.isTablet ? 225 : 150} />
    ) : (
      <EmptyContent iconName="tome" text={i18n.t(isUnavailable ? 'no_connection' : 'no_users')} />
    );

  return (
    <>
      <SearchBox
        headingType="title2"
        paddingHorizontal={metrics.PAGE_PADDING}
        placeholder={i18n.t('search')}
        value={term}
        onChangeText={setTerm}
      />
      {isSearching && <ThemedSpinner size="small" style={styles.spinner} />}
      <PaginatedList
        {...paging}
        listRef={list}
        hasNextPage={paging.hasNextPage && showsUsers}
        data={showsUsers ? users : []}
        keyExtractor={({ userId }) => String(userId)}
        renderItem={renderUser}
        numberPerPage={NB_MESSAGES_PER_FETCH}
        initialNumToRender={NB_MESSAGES_PER_FETCH}
        loadedAllText={i18n.t('end_of_results')}
        onEndReachedThreshold={0.1}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={term || !isSearching ? empty : null}
        onRefresh={() => dispatch(refreshUsers(search))}
        onLoadMore={() => dispatch(loadMoreUsers(search, lastShownUser))}
      />
    </>
  );
}

export function UserSearchScreen({ route }: { route: RouteProp<CommunityDrawerParams, 'Search'> }) {
  const { title, talkId, boardId, entityId } = route.params;
  const dispatch = useAppDispatch();
  const { isLoading, isError } = useListFlags(USERS_FLAGS);
  const isFocused = useIsFocused();

  const load = useCallback(() => {
    dispatch(fetchUsersList());
  }, [dispatch]);
  useFocusEffect(load);

  const returnToTalk =
    talkId && entityId
      ? () => dispatch(onTalkPress(talkId, boardId ?? undefined, entityId, true))
      : undefined;
  useBackPress(isFocused && Boolean(returnToTalk), () => returnToTalk?.());

  return (
    <View style={styles.page}>
      <TalkHeader title={title} onBackPress={returnToTalk} />
      <ListFrame isLoading={isLoading} isError={isError} errorIcon="tome" onRetry={load}>
        {isFocused && <UserSearch />}
      </ListFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  spinner: { marginBottom: metrics.GRIDx2 },
});
