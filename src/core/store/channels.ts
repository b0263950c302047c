import { buffers, END, eventChannel, type EventChannel } from 'redux-saga';

import { call, guarded, type Saga, takeMaybe } from '#/core/store/effects';

type Subscribe<Event> = (emit: (event: Event) => void, close: () => void) => () => void;

/** Turns a subscription into a channel. Events are buffered, so none is lost while the saga is busy. */
export const openChannel = <Event extends object>(subscribe: Subscribe<Event>) =>
  eventChannel<Event>(emit => subscribe(emit, () => emit(END)), buffers.expanding());

const isEnd = (event: object): event is END => 'type' in event && event.type === END.type;

/**
 * Handles a channel's events one at a time until it is closed, and closes it when cancelled. A handler that
 * throws is reported and does not stop the loop.
 */
export function* forEachEvent<Event extends object>(
  channel: EventChannel<Event>,
  handle: (event: Event) => Saga<unknown>,
): Saga {
  try {
    while (true) {
      const event = yield* takeMaybe(channel);
      if (isEnd(event)) return;
      yield* call(guarded(handle), event);
    }
  } finally {
    channel.close();
  }
}
