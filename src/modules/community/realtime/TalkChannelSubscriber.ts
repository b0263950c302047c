import { useEffect } from 'react';

import { useAppStore } from '#/core/store/hooks';

import { authorizeTalkChannel } from '../actions';
import { communitySocket } from './communitySocket';
import { MESSAGE_EVENTS, toTalkAction } from './talkEvents';

/** One entry per active screen. Shared, because a connection's handlers outlive the screen that bound them. */
const activeScreens = new Set<{ talkId: number }>();

/** Holds the talk's realtime connection and turns its message events into store actions. */
export function TalkChannelSubscriber({ talkId, isActive }: { talkId: number; isActive: boolean }) {
  const store = useAppStore();

  useEffect(() => {
    const isNew = communitySocket.initConnection(talkId, ({ socketId, channelName }, onDone) => {
      store.dispatch(authorizeTalkChannel({ talkId, socketId, channelName, onDone }));
    });
    for (const event of isNew ? MESSAGE_EVENTS : []) {
      communitySocket.bindEventOnTalkChannel(talkId, event, data => {
        const isShown = [...activeScreens].some(screen => screen.talkId === talkId);
        const action = toTalkAction(event, data, { state: store.getState(), talkId, isShown });
        if (action) store.dispatch(action);
      });
    }
    return () => communitySocket.resetConnection(talkId);
  }, [store, talkId]);

  useEffect(() => {
    if (!isActive) return;
    const screen = { talkId };
    activeScreens.add(screen);
    return () => void activeScreens.delete(screen);
  }, [isActive, talkId]);

  return null;
}
