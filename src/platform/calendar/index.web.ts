import { toIcs } from './ics';
import type { Calendar } from './types';

export const calendar: Calendar = {
  async addEvent(event) {
    const uid = `${Date.now()}-${Math.random().toString(36).slice(2)}@orvanta`;
    const link = document.createElement('a');
    link.href = `data:text/calendar;charset=utf-8,${encodeURIComponent(toIcs(event, uid))}`;
    link.download = `${event.title || 'event'}.ics`;
    link.click();
    // Whether the file gets imported is not known.
    return false;
  },
};
