import { createEventInCalendarAsync, requestCalendarPermissionsAsync } from 'expo-calendar/legacy';

import { device } from '#/platform/device';
import type { Calendar } from './types';

/** From iOS 17 on, as on Android, the system dialog needs no permission. */
const needsPermission = () => device.system === 'ios' && parseInt(device.systemVersion, 10) < 17;

export const calendar: Calendar = {
  async addEvent(event) {
    if (needsPermission() && !(await requestCalendarPermissionsAsync()).granted) {
      throw new Error('Access to the calendar was denied');
    }
    // Android returns "done" whether the event was saved or not.
    const { action } = await createEventInCalendarAsync(event);
    return action === 'saved';
  },
};
