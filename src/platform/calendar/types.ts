export interface CalendarEvent {
  title: string;
  /** ISO 8601, in UTC. */
  startDate?: string;
  endDate?: string;
  location?: string;
}

export interface Calendar {
  /** Offers the event to the user's calendar. Resolves to true only when it is known to have been saved. */
  addEvent(event: CalendarEvent): Promise<boolean>;
}
