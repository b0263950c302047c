import { useEffect, useMemo } from 'react';

import { SOCKET_EVENTS } from '../../constants';
import { communitySocket } from '../../realtime/communitySocket';

const TYPING_INTERVAL = 2500;

/** Runs `work` at once, and once more at the end of every interval in which it was asked for again. */
function throttle(work: () => void, interval: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isPending = false;

  function run() {
    isPending = timer !== undefined;
    if (isPending) return;
    work();
    timer = setTimeout(() => {
      timer = undefined;
      if (isPending) run();
    }, interval);
  }

  function cancel() {
    clearTimeout(timer);
    timer = undefined;
  }

  return { run, cancel };
}

/** Returns the function that tells the talk's other members that the user is typing. */
export function useTypingNotifier(talkId: number) {
  const { run, cancel } = useMemo(
    () =>
      throttle(
        () => communitySocket.triggerEventOnTalkChannel(talkId, SOCKET_EVENTS.TYPING, {}),
        TYPING_INTERVAL,
      ),
    [talkId],
  );
  useEffect(() => cancel, [cancel]);
  return run;
}
