import type { Id } from '#/core/api/values';

const EVENTS = {
  RELOAD_IFRAME: 'reload-iframe',
  STOP_VIDEO: 'stop-video',
  VIDEO_PLAYED_IN_BACKGROUND: 'video-played-in-background',
  SHOW_POPUP_DIALOG: 'show-popup-dialog',
  ON_COMMENT_SENT: 'on-step-comment-sent',
  HIDE_CHANGE_PASSWORD_DIALOG: 'hide-change-password-dialog',
  INCORRECT_PASSWORD: 'incorrect-password',
  START_SWITCH_TO_ANOTHER_QUESTION: 'start-switch-to-another-question',
  END_SWITCH_TO_ANOTHER_QUESTION: 'end-switch-to-another-question',
  ON_HIDE_BOTTOM_SHEET_ACTIONS: 'on-hide-bottom-sheet-actions',
  CLOSE_DROPDOWN_LIST: 'close-dropdown-list',
  OPEN_USERS_REACTIONS_LIST: 'open-users-reactions-list',
} as const;

type EventName = (typeof EVENTS)[keyof typeof EVENTS];

type EventsWithData = {
  'video-played-in-background': number;
  'show-popup-dialog': string;
  'open-users-reactions-list': { messageId: Id; reactionId: Id; reactionTabIndex: number; talkId: Id };
};

type DataOf<Name extends EventName> = Name extends keyof EventsWithData ? [data: EventsWithData[Name]] : [];
type Listener<Name extends EventName> = (...data: DataOf<Name>) => void;

const listeners: { [Name in EventName]?: Map<number, Listener<Name>> } = Object.fromEntries(
  Object.values(EVENTS).map(name => [name, new Map()]),
);
let lastId = 0;

/** Publish/subscribe between unrelated components. */
export const EventBus = {
  EVENTS,

  /** Returns the id that `remove` takes. */
  subscribe<Name extends EventName>(name: Name, listener: Listener<Name>): number {
    lastId += 1;
    listeners[name]?.set(lastId, listener);
    return lastId;
  },

  emit<Name extends EventName>(name: Name, ...data: DataOf<Name>): void {
    listeners[name]?.forEach(listener => listener(...data));
  },

  remove(id: number): void {
    Object.values(listeners).forEach(registered => registered.delete(id));
  },
};
