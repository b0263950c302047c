import { memo, useCallback, useState } from 'react';
import { Keyboard } from 'react-native';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { useAppSelector } from '#/core/store/hooks';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { ThemedText } from '#/kit/text/ThemedText';

import { displayMembersListSelector, isUserOnlineSelector, talkSelector } from '../../selectors/records';
import { membersListTitleGenerator } from '../../selectors/views';
import { getTalkInfoTextByEntity } from '../../utils';
import { TalkHeader } from './TalkHeader';

/** A talk's header and the popup of its information button. */
export const TalkTopBar = memo(function TalkTopBar({
  talkId,
  boardId,
  entityId,
  title = '',
}: CommunityDrawerParams['Talk1']) {
  const [titleSelector] = useState(membersListTitleGenerator);
  const membersListTitle = useAppSelector(state => titleSelector(state, { talkId, entityId }));
  const hasMembers = useAppSelector(state => displayMembersListSelector(state, { entityId, boardId }));
  const isOnline = useAppSelector(state => isUserOnlineSelector(state, talkSelector(state, talkId)?.userId));
  const [isInfoShown, setIsInfoShown] = useState(false);
  const infoText = getTalkInfoTextByEntity(entityId);

  const showInfo = useCallback(() => {
    Keyboard.dismiss();
    setIsInfoShown(true);
  }, []);
  const hideInfo = () => setIsInfoShown(false);
  const showMembers = useCallback(
    () => NavigationService.navigate('MembersList', { title: membersListTitle, talkId, entityId }),
    [membersListTitle, talkId, entityId],
  );

  return (
    <>
      <TalkHeader
        title={title}
        isOnline={isOnline}
        membersListTitle={membersListTitle}
        onInfoPress={infoText ? showInfo : undefined}
        onMembersPress={hasMembers ? showMembers : undefined}
      />
      <PopupDialog
        show={isInfoShown}
        title={title}
        useDynamicHeight
        onDismiss={hideInfo}
        onDismissed={hideInfo}
      >
        <ThemedText useDefaultLineHeight>{infoText}</ThemedText>
      </PopupDialog>
    </>
  );
});
