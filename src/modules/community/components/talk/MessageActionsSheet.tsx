import { memo, type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import type { RootState } from '#/core/store/state';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { type BottomSheetAction, BottomSheetBox } from '#/kit/dialogs/BottomSheetBox';
import type { IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { alerts } from '#/platform/alerts';
import type { TextKey } from '#/translations/table';

import { messageUser, postDeleteMessage, reactToMessage } from '../../actions';
import { getMessageFlagKey } from '../../constants';
import * as records from '../../selectors/records';
import { CONTAINER_TOTAL_HEIGHT, ReactionsPicker } from './ReactionsPicker';

export interface MessageActionsHandle {
  show: (messageId: number) => void;
}

interface MessageActionsSheetProps {
  ref: Ref<MessageActionsHandle>;
  talkId: number;
  entityId: number;
  prepareReplyMessage: (messageId: number) => void;
}

const permissionsSelector = (state: RootState, talkId: number, entityId: number, messageId: number) => ({
  isStored: messageId in records.messagesSelector(state).items,
  canReact: records.canReactSelector(state, talkId),
  canMessageUser: records.canSendDirectMessageToUserSelector(state, messageId, entityId),
  canAnswer: records.canAnswerMessageSelector(state, messageId),
  canEdit: records.canEditMessageSelector(state, messageId),
  canDelete: records.canDeleteMessageSelector(state, messageId),
});

const toAction = (title: TextKey, iconName: IconName, onPress: () => void): BottomSheetAction => ({
  title: i18n.t(title),
  iconName,
  onPress,
  paddingHorizontal: metrics.GRIDx5,
});

const confirmDeletion = (onConfirm: () => void, onCancel: () => void) =>
  alerts.show({
    title: i18n.t('delete_message'),
    message: i18n.t('delete_message_text'),
    buttons: [
      { text: i18n.t('cancel'), style: 'cancel', onPress: onCancel },
      { text: i18n.t('ok'), onPress: onConfirm },
    ],
    cancelable: false,
  });

function useSelection(ref: Ref<MessageActionsHandle>) {
  const sheet = useRef<BottomSheetHandle>(null);
  const latestId = useRef(0);
  const [messageId, setMessageId] = useState(0);

  useImperativeHandle(ref, () => ({
    show(id) {
      latestId.current = id;
      setMessageId(id);
      sheet.current?.show();
    },
  }));

  // A late response about one message must not close the sheet of another.
  const close = useCallback(() => {
    if (latestId.current === messageId) sheet.current?.hide();
  }, [messageId]);

  return { sheet, messageId, close };
}

export const MessageActionsSheet = memo(function MessageActionsSheet({
  ref,
  talkId,
  entityId,
  prepareReplyMessage,
}: MessageActionsSheetProps) {
  const dispatch = useAppDispatch();
  const { sheet, messageId, close } = useSelection(ref);
  const isBusy = useFlag(getMessageFlagKey('DELETE_LOADING', messageId));
  const { isStored, canReact, canMessageUser, canAnswer, canEdit, canDelete } = useAppSelector(
    state => permissionsSelector(state, talkId, entityId, messageId),
    shallowEqual,
  );

  // Its author may delete the message while the sheet is open.
  useEffect(() => {
    if (!isStored) close();
  }, [isStored, close]);

  const react = (reactionId: number) => {
    dispatch(reactToMessage(messageId, reactionId, talkId));
    close();
  };
  const writeToAuthor = () => {
    Analytics.logEvent('ClickOnMessageUser');
    dispatch(messageUser(messageId, close));
  };
  const edit = () => NavigationService.navigate('EditMessage', { messageId, talkId });
  const remove = () => confirmDeletion(() => dispatch(postDeleteMessage(talkId, messageId, close)), close);

  const actions = [
    canReact && { content: <ReactionsPicker onPick={react} />, height: CONTAINER_TOTAL_HEIGHT },
    canMessageUser && toAction('message_user', 'envelope-regular', writeToAuthor),
    canAnswer && toAction('reply_message', 'comment-lines', () => prepareReplyMessage(messageId)),
    canEdit && toAction('edit_message', 'pen', edit),
    canDelete && { ...toAction('delete_message', 'trash', remove), keepVisibleByPressing: true },
  ].filter(action => action !== false);

  return (
    <BottomSheetBox
      ref={sheet}
      accessibilityLabel={i18n.t('message')}
      actions={actions}
      isLoading={isBusy || !isStored}
      paddingHorizontal={0}
      useSafeArea={false}
    />
  );
});
