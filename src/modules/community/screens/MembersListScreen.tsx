import { useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { type ListRenderItem, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { InfoBanner } from '#/kit/dialogs/InfoBanner';
import { List } from '#/kit/lists/List';
import { ListFrame } from '#/kit/lists/ListFrame';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { fetchMembersList, startConversation } from '../actions';
import { columnStyle } from '../components/layout';
import { MemberRow } from '../components/people/MemberRow';
import { SectionArrow } from '../components/SectionArrow';
import { FLAGS, SOCKET_EVENTS, getTalkFlagKey } from '../constants';
import { communitySocket } from '../realtime/communitySocket';
import { canSendDirectMessageSelector } from '../selectors/records';
import { membersListSelector, type PersonRow } from '../selectors/views';
import { toId } from '../utils';

/** The last one follows a reconnection, which replaces the whole member set. */
const PRESENCE_EVENTS = [
  SOCKET_EVENTS.MEMBER_ADDED,
  SOCKET_EVENTS.MEMBER_REMOVED,
  'pusher:subscription_succeeded',
] as const;

const readConnectedIds = (talkId: number) =>
  new Set(communitySocket.getMembersOnTalkChannel(talkId).map(({ id }) => toId(id)));

function useConnectedIds(talkId: number) {
  const [ids, setIds] = useState(() => readConnectedIds(talkId));
  useEffect(() => {
    const update = () => setIds(readConnectedIds(talkId));
    const unbinds = PRESENCE_EVENTS.map(event =>
      communitySocket.bindEventOnTalkChannel(talkId, event, update),
    );
    return () => unbinds.forEach(unbind => unbind());
  }, [talkId]);
  return ids;
}

type Row =
  | { key: string; kind: 'header'; title: string; isOpen: boolean; toggle: () => void }
  | { key: string; kind: 'member'; member: PersonRow }
  | { key: string; kind: 'empty' };

/** A section as rows of the screen's one list, which keeps long sections virtualised. */
function useMembersSection(key: 'users_connected' | 'users_disconnected', members: PersonRow[]): Row[] {
  const [isOpen, setIsOpen] = useState(true);
  const header: Row = { key, kind: 'header', title: i18n.t(key), isOpen, toggle: () => setIsOpen(!isOpen) };
  if (!isOpen) return [header];
  if (members.length === 0) return [header, { key: `${key}-empty`, kind: 'empty' }];
  return [header, ...members.map((member): Row => ({ key: String(member.userId), kind: 'member', member }))];
}

function Members({ talkId, entityId }: { talkId: number; entityId: number }) {
  const dispatch = useAppDispatch();
  const members = useAppSelector(state => membersListSelector(state, { talkId }));
  const canSendDirectMessage = useAppSelector(state => canSendDirectMessageSelector(state, entityId));
  const ownId = toId(useAppSelector(userIdSelector));
  const isConnected = useAppSelector(isConnectedSelector);
  const connectedIds = useConnectedIds(talkId);
  const rows = [
    ...useMembersSection(
      'users_connected',
      members.filter(({ userId }) => connectedIds.has(userId)),
    ),
    ...useMembersSection(
      'users_disconnected',
      members.filter(({ userId }) => !connectedIds.has(userId)),
    ),
  ];

  const renderRow: ListRenderItem<Row> = ({ item }) => {
    if (item.kind === 'header') {
      return (
        <Touchable aria-expanded={item.isOpen} hitSlop={0} onPress={item.toggle} style={styles.header}>
          <SectionArrow isOpen={item.isOpen} />
          <ThemedText weight="bold" numberOfLines={1}>
            {item.title.toUpperCase()}
          </ThemedText>
        </Touchable>
      );
    }
    if (item.kind === 'empty') {
      return (
        <ThemedText color={colors.ravenGrey} style={styles.empty}>
          {i18n.t('no_one_here')}
        </ThemedText>
      );
    }
    const { userId } = item.member;
    const row = <MemberRow person={item.member} style={columnStyle} />;
    if (!canSendDirectMessage || userId === ownId) return row;
    return (
      <Touchable hitSlop={0} onPress={() => dispatch(startConversation(userId, talkId))}>
        {row}
      </Touchable>
    );
  };

  return (
    <List
      data={rows}
      renderItem={renderRow}
      initialNumToRender={device.isTablet ? 40 : 30}
      withBottomSpace={isConnected}
      paddingVertical={metrics.GRIDx2}
      ListHeaderComponentStyle={columnStyle}
      ListHeaderComponent={
        canSendDirectMessage ? (
          <InfoBanner text={i18n.t('send_direct_message')} containerStyle={styles.banner} />
        ) : null
      }
    />
  );
}

export function MembersListScreen({ route }: ScreenProps<'MembersList'>) {
  const { talkId, entityId } = route.params;
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(createFlagSelector(getTalkFlagKey('MEMBERS_LOADING', talkId), true));
  const isError = useFlag(getTalkFlagKey('MEMBERS_ERROR', talkId));
  const isDirectMessageLoading = useFlag(FLAGS.COMMUNITY_DM_LOADING);

  const load = useCallback(() => {
    dispatch(fetchMembersList(talkId));
  }, [dispatch, talkId]);
  useLayoutEffect(load, [load]);

  return (
    <View style={styles.page}>
      <ListFrame isLoading={isLoading} isError={isError} errorIcon="members" onRetry={load}>
        <Members talkId={talkId} entityId={entityId} />
      </ListFrame>
      <OverlayLoader show={isDirectMessageLoading} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  banner: { marginHorizontal: metrics.PAGE_PADDING, marginVertical: metrics.GRIDx2 },
  header: {
    ...columnStyle,
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    minHeight: 44,
    paddingHorizontal: metrics.PAGE_PADDING,
  },
  empty: { ...columnStyle, paddingHorizontal: metrics.PAGE_PADDING, paddingVertical: metrics.GRIDx2 },
});
