import { useEffect } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppStore } from '#/core/store/hooks';

import { authorizeTalkChannel, catchUpTalk } from '../actions';
import { activateTalk } from './activeTalks';
import { communitySocket } from './communitySocket';
import { MESSAGE_EVENTS, toTalkAction } from './talkEvents';

function bindHandlers({ dispatch, getState }: ReturnType<typeof useAppStore>, talkId: number) {
  for (const event of MESSAGE_EVENTS) {
    communitySocket.bindEventOnTalkChannel(talkId, event, data => {
      const action = toTalkAction(event, data, { state: getState(), talkId });
      if (action) dispatch(action);
    });
  }
  // The screen fetches the talk when it opens, but not offline.
  let mayMissMessages = !isConnectedSelector(getState());
  communitySocket.bindEventOnTalkChannel(talkId, 'pusher:subscription_succeeded', () => {
    if (mayMissMessages) dispatch(catchUpTalk(talkId));
    mayMissMessages = true;
  });
}

/** Holds the talk's realtime connection and turns its message events into store actions. */
export function TalkChannelSubscriber({ talkId, isActive }: { talkId: number; isActive: boolean }) {
  const store = useAppStore();

  useEffect(() => {
    const isNew = communitySocket.initConnection(talkId, ({ socketId, channelName }, onDone) => {
      store.dispatch(authorizeTalkChannel({ talkId, socketId, channelName, onDone }));
    });
    if (isNew) bindHandlers(store, talkId);
    return () => communitySocket.resetConnection(talkId);
  }, [store, talkId]);

  useEffect(() => (isActive ? activateTalk(talkId) : undefined), [isActive, talkId]);

  return null;
}
