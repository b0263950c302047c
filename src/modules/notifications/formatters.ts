import { type ServerList, valuesOf } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';

export type InAppNotification = {
  notificationId: number | string;
  notificationCreated: string | null;
  /** HTML. */
  notificationData: string | null;
};

const keyOf = ({ notificationId }: InAppNotification) => parseInt(String(notificationId), 10);

export const formatNotifications = (response: ServerList<InAppNotification>) => {
  const entries = valuesOf(response);
  const items: Record<number, InAppNotification> = {};
  for (const entry of entries) {
    const { notificationId, notificationCreated, notificationData } = entry;
    items[keyOf(entry)] = { notificationId, notificationCreated, notificationData };
  }
  return { list: entries.map(keyOf), items };
};

export const formatNotificationForDisplay = (item: InAppNotification | undefined) =>
  item && {
    notificationId: item.notificationId,
    notificationCreated: DateUtils.formatDate(item.notificationCreated),
    notificationData: `<span style="text-align:left">${item.notificationData ?? ''}</span>`,
  };

export type DisplayedNotification = NonNullable<ReturnType<typeof formatNotificationForDisplay>>;
