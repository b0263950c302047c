import { useIsFocused, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';

import { fetchTalk } from '../../actions';
import { SCREEN_TALK_1, SCREEN_TALK_2, SOCKETS_ACTIVE_SCREENS } from '../../constants';
import { currentTalkIdSelector, isRedirectedFromSelector } from '../../selectors/menu';

function staysActiveUnder(topName: string, ownName: string) {
  // The other talk route can show the same talk, and then takes over from this one.
  const isOtherTalkRoute = topName !== ownName && (topName === SCREEN_TALK_1 || topName === SCREEN_TALK_2);
  return SOCKETS_ACTIVE_SCREENS.includes(topName) && !isOtherTalkRoute;
}

/**
 * Whether this screen shows its talk. Every activation fetches the talk, which marks it as read, so this waits while a
 * tapped notification is about to open another one.
 */
export function useTalkActivation(talkId: number) {
  const dispatch = useAppDispatch();
  const { name } = useRoute();
  const isFocused = useIsFocused();
  const isCurrent = useAppSelector(currentTalkIdSelector) === talkId;
  const isRedirected = useAppSelector(state => isRedirectedFromSelector(state, talkId));
  const [isActive, setIsActive] = useState(false);

  if (isActive ? !isCurrent : isCurrent && isFocused && !isRedirected) setIsActive(!isActive);

  useEffect(() => {
    if (!isActive) return;
    NavigationService.setCurrentTalkScreen(name);
    dispatch(fetchTalk(talkId));
  }, [dispatch, isActive, name, talkId]);

  useEffect(() => {
    if (!isActive || isFocused) return;
    const deactivateIfLeft = () => {
      if (!staysActiveUnder(navigationRef.getCurrentRoute()?.name ?? '', name)) setIsActive(false);
    };
    deactivateIfLeft();
    return navigationRef.addListener('state', deactivateIfLeft);
  }, [isActive, isFocused, name]);

  return isActive;
}
