import type { CalendarEvent } from './types';

const MAX_LINE_BYTES = 75;

const toInstant = (date: string | number) => new Date(date).toISOString().replace(/[-:]|\.\d+/g, '');

const escapeText = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r\n|[\r\n]/g, '\\n');

/** Continues a long line after a line break and a space, never inside a character. */
const fold = (line: string) => {
  let folded = '';
  let bytes = 0;
  for (const character of line) {
    const size = new TextEncoder().encode(character).length;
    if (bytes + size > MAX_LINE_BYTES) {
      folded += '\r\n ';
      bytes = 1;
    }
    folded += character;
    bytes += size;
  }
  return folded;
};

/** An iCalendar file (RFC 5545) with one event. */
export const toIcs = ({ title, startDate, endDate, location }: CalendarEvent, uid: string) =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Orvanta//Learning//EN',
    'BEGIN:VEVENT',
    `UID:${uid}`,
    `DTSTAMP:${toInstant(Date.now())}`,
    ...(startDate ? [`DTSTART:${toInstant(startDate)}`] : []),
    ...(endDate ? [`DTEND:${toInstant(endDate)}`] : []),
    `SUMMARY:${escapeText(title)}`,
    ...(location ? [`LOCATION:${escapeText(location)}`] : []),
    'END:VEVENT',
    'END:VCALENDAR',
  ]
    .map(line => `${fold(line)}\r\n`)
    .join('');
