import { useState } from 'react';

import { EventBus } from '#/core/services/EventBus';
import { device } from '#/platform/device';

const { EVENTS } = EventBus;

/** Tells the questions when their pager is dragged. `isSwiping` is only ever true on iOS. */
export function useSwipeEvents() {
  const [isSwiping, setIsSwiping] = useState(false);

  const start = () => {
    EventBus.emit(EVENTS.START_SWITCH_TO_ANOTHER_QUESTION);
    if (device.system !== 'ios') return;
    setIsSwiping(true);
    EventBus.emit(EVENTS.RELOAD_IFRAME);
    EventBus.emit(EVENTS.STOP_VIDEO);
  };
  const end = () => {
    EventBus.emit(EVENTS.END_SWITCH_TO_ANOTHER_QUESTION);
    setIsSwiping(false);
  };

  // A native scroll cancels the touch, so a drag may end without a touch end.
  return { isSwiping, swipeHandlers: { onScrollBeginDrag: start, onScrollEndDrag: end, onTouchEnd: end } };
}
