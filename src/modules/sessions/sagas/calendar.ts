import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import { call, type Saga } from '#/core/store/effects';
import { reportFailure } from '#/core/store/failures';
import { calendar } from '#/platform/calendar';
import type { CalendarEvent } from '#/platform/calendar/types';

export function* addToCalendar(event: CalendarEvent | undefined): Saga {
  if (!event) return;
  try {
    if (yield* call(calendar.addEvent, event)) ToastService.showSuccess(i18n.t('event_added'));
  } catch (error) {
    reportFailure('Failed to add a session to the calendar', error);
  }
}
