import type { RouteProp } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { type FlatList, Keyboard, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { useAppSelector, useAppStore } from '#/core/store/hooks';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { fetchTalk } from '../actions';
import { AttachmentMenu } from '../components/talk/AttachmentMenu';
import { type MessageActionsHandle, MessageActionsSheet } from '../components/talk/MessageActionsSheet';
import { MessageList } from '../components/talk/MessageList';
import { ReactionsUsersSheet } from '../components/talk/ReactionsUsersSheet';
import { TalkFooter } from '../components/talk/TalkFooter';
import { TalkTopBar } from '../components/talk/TalkTopBar';
import { useDraft } from '../components/talk/useDraft';
import { useTalkActivation } from '../components/talk/useTalkActivation';
import { isTalkBusySelector, useIsTalkLoading, useTalkFlag } from '../components/talk/useTalkFlags';
import { TalkChannelSubscriber } from '../realtime/TalkChannelSubscriber';
import { boardSelector, talkLastFetchDateSelector } from '../selectors/records';
import type { CommunityMessageView } from '../selectors/views';

type TalkParams = CommunityDrawerParams['Talk1'];

function TalkPlaceholder({ talkId, isActive }: { talkId: number; isActive: boolean }) {
  const { dispatch } = useAppStore();
  const isLoading = useIsTalkLoading(talkId);
  const isError = useTalkFlag('FETCH_ERROR', talkId);
  if (!isActive || isLoading || !isError) return <Loader />;
  return (
    <ErrorView
      iconName="forum"
      text={i18n.t('something_went_wrong')}
      buttonText={i18n.t('retry')}
      onPress={() => dispatch(fetchTalk(talkId))}
    />
  );
}

function Talk({ talk }: { talk: TalkParams }) {
  const { talkId, boardId, entityId } = talk;
  const store = useAppStore();
  const isActive = useTalkActivation(talkId);
  const isFetched = useAppSelector(state => talkLastFetchDateSelector(state, talkId) !== null);
  const isGeneralBoard = useAppSelector(state => boardSelector(state, boardId)?.isGeneral);
  const isPosting = useTalkFlag('POST_LOADING', talkId);
  const draft = useDraft();
  const list = useRef<FlatList<CommunityMessageView>>(null);
  const actionsSheet = useRef<MessageActionsHandle>(null);
  const attachmentMenu = useRef<BottomSheetHandle>(null);
  const isShown = isActive && isFetched;
  const screenOffset = metrics.getScreenOffset(useScreenOrientation());

  const selectMessage = useCallback(
    (messageId: number) => {
      if (isTalkBusySelector(store.getState(), talkId)) return;
      Keyboard.dismiss();
      actionsSheet.current?.show(messageId);
    },
    [store, talkId],
  );
  const showAttachmentMenu = () => {
    Keyboard.dismiss();
    attachmentMenu.current?.show();
  };
  const finishPost = () => {
    // The new row would cancel an animation, because the list then restores its position.
    list.current?.scrollToOffset({ offset: 0, animated: false });
    draft.clear();
  };

  return (
    <View style={styles.page}>
      {/* First, so that the connection exists when other children bind their handlers to it. */}
      <TalkChannelSubscriber talkId={talkId} isActive={isActive} />
      <TalkTopBar {...talk} />
      <View style={styles.fill}>
        <IosKeyboardAvoidingView keyboardVerticalOffset={screenOffset} style={styles.fill}>
          {isShown ? (
            <MessageList talkId={talkId} listRef={list} onSelect={selectMessage} />
          ) : (
            <TalkPlaceholder talkId={talkId} isActive={isActive} />
          )}
          {/* Hidden rather than unmounted, which would lose the typed text. */}
          <View style={!isShown && styles.hidden}>
            <TalkFooter
              talk={talk}
              draft={draft}
              onPressPlusButton={showAttachmentMenu}
              onSent={finishPost}
            />
          </View>
        </IosKeyboardAvoidingView>
      </View>
      {isActive && (
        <>
          <MessageActionsSheet
            ref={actionsSheet}
            talkId={talkId}
            entityId={entityId}
            prepareReplyMessage={draft.replyTo}
          />
          <AttachmentMenu ref={attachmentMenu} onPick={draft.attach} />
          {!isGeneralBoard && <ReactionsUsersSheet talkId={talkId} />}
        </>
      )}
      <OverlayLoader show={isPosting && draft.attachments.length > 0} />
    </View>
  );
}

/** Keyed by talk: a route that is reused keeps nothing of the previous talk's draft or selection. */
export const TalkScreen = ({ route }: { route: RouteProp<CommunityDrawerParams, 'Talk1' | 'Talk2'> }) => (
  <Talk key={route.params.talkId} talk={route.params} />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.polarGrey },
  fill: { flex: 1 },
  hidden: { display: 'none' },
});
