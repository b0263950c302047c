import { useEffect } from 'react';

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
  // Also the first time: the screen's own fetch usually ends before the channel is connected.
  communitySocket.bindEventOnTalkChannel(talkId, 'pusher:subscription_succeeded', () => {
    dispatch(catchUpTalk(talkId));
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
