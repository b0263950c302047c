import { useCallback, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { ListFrame } from '#/kit/lists/ListFrame';

import { fetchMessage } from '../actions';
import { MessageCard } from '../components/message/MessageCard';
import { MessagePage } from '../components/message/MessagePage';
import { useMessageView } from '../components/message/useMessageView';
import { SCREEN_TALK_LOADING, getMessageFlagKey } from '../constants';

/** One message fetched by its id, as a notification opens it. */
export function MessageScreen({ route }: ScreenProps<'Message'>) {
  const { messageId, isBoard } = route.params;
  const dispatch = useAppDispatch();
  const view = useMessageView(messageId);
  const isLoading = useAppSelector(createFlagSelector(getMessageFlagKey('FETCH_LOADING', messageId), true));
  const isError = useFlag(getMessageFlagKey('FETCH_ERROR', messageId));

  const load = useCallback(() => {
    dispatch(fetchMessage(messageId));
  }, [dispatch, messageId]);
  useLayoutEffect(load, [load]);

  const { talkId, boardId, entityId } = view ?? {};
  return (
    <ListFrame isLoading={isLoading} isError={isError} onRetry={load}>
      {view && (
        <MessagePage>
          <MessageCard view={{ ...view, isEdited: false, files: [] }} />
          <Button
            text={i18n.t(isBoard ? 'see_board' : 'see_talk')}
            onPress={() => NavigationService.navigate(SCREEN_TALK_LOADING, { talkId, boardId, entityId })}
            style={styles.button}
          />
        </MessagePage>
      )}
    </ListFrame>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-end' },
});
