import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';

import { i18n } from '#/core/i18n/i18n';

dayjs.extend(utc);

export const GlobalDateFormats = {
  mysqldate: 'YYYY-MM-DD',
  /** The backend's date-time format, always in UTC. */
  mysql: 'YYYY-MM-DD HH:mm:ss',
  file: 'YYYYMMDDHHmmss',
  iso: 'YYYY-MM-DDTHH:mm:ss.SSS[Z]',
};

/** A backend date string or a `Date` from a picker. */
type DateInput = string | Date | null | undefined;

const FIELD = /YYYY|MM|DD|HH|mm|ss|SSS/g;

/**
 * Parses the numeric fields of a format, in any order and with any separators. Day.js rejects a string
 * shorter than its format; here the missing fields are undefined.
 */
const readFields = (text: string, format: string) => {
  const fields: Partial<Record<string, number>> = {};
  let rest = text;
  for (const field of format.match(FIELD) ?? []) {
    const digits = new RegExp(`\\d{1,${field.length}}`).exec(rest);
    if (!digits) break;
    fields[field] = Number(digits[0]);
    rest = rest.slice(digits.index + digits[0].length);
  }
  return fields;
};

/** Parses as UTC regardless of the device's time zone. */
const readUtc = (date: DateInput, format: string) => {
  if (typeof date !== 'string') return dayjs.utc(date);
  const { YYYY = NaN, MM = 1, DD = 1, HH = 0, mm = 0, ss = 0, SSS = 0 } = readFields(date, format);
  return dayjs.utc(Date.UTC(YYYY, MM - 1, DD, HH, mm, ss, SSS));
};

/** A database's zero date is not set. It would parse as 30 November 1899. */
const isSet = (date: DateInput) => Boolean(date) && !String(date).startsWith('0000-00-00');

/** Returns an empty string for a missing or invalid date. */
const formatUtc = (date: DateInput, inputFormat: string, format = i18n.t('date_format')) => {
  if (!isSet(date)) return '';
  const reading = readUtc(date, inputFormat);
  return reading.isValid() ? reading.format(format) : '';
};

const pad = (value: number) => String(value).padStart(2, '0');

type Duration = { hours: number; minutes: number; seconds: number };

const splitSeconds = (seconds: number | string): Duration => {
  const total = Number.isFinite(Number(seconds)) ? Math.trunc(Number(seconds)) : 0;
  return {
    hours: Math.floor(total / 3600),
    minutes: Math.floor(total / 60) % 60,
    seconds: total % 60,
  };
};

const ISO_DURATION =
  /^P(?:(\d+)Y)?(?:(\d+)M)?(?:(\d+)D)?(?:T(?:(\d+)H)?(?:(\d+)M)?(?:(\d+(?:\.\d*)?|\.\d+)S)?)?$/;

/** Centiseconds per year (365.25 days), month (30.4375 days), day, hour, minute and second. */
const CENTISECONDS = [3155760000, 262980000, 8640000, 360000, 6000, 100];

const DAY = 24 * 60 * 60 * 1000;

export const DateUtils = {
  /** Formats a backend date in UTC, ignoring the device's time zone. */
  formatDate: (date: DateInput, format?: string): string => formatUtc(date, GlobalDateFormats.mysql, format),

  formatFromIsoDate: (date: DateInput, format?: string): string =>
    formatUtc(date, GlobalDateFormats.iso, format),

  /** Picked days as the backend's "from_to" filter, in the device's calendar. Undefined if both are open. */
  formatDayRange({ from, to }: { from: DateInput; to: DateInput }): string | undefined {
    if (!from && !to) return undefined;
    return [from, to].map(day => (day ? dayjs(day).format(GlobalDateFormats.mysqldate) : '')).join('_');
  },

  formatDateToISO: (date: DateInput): string =>
    isSet(date) ? dayjs.utc(date).format(GlobalDateFormats.iso) : '',

  currentUtcDate: (format = GlobalDateFormats.mysql): string => dayjs.utc().format(format),
  /** The current time in the backend's format. */
  currentUtcMysqlDate: (): string => dayjs.utc().format(GlobalDateFormats.mysql),
  currentISOMysqlDate: (): Date => new Date(),

  isSameDay: (a: DateInput, b: DateInput, format = GlobalDateFormats.mysql): boolean =>
    readUtc(a, format).isSame(readUtc(b, format), 'day'),

  /** Milliseconds by which `b` is later than `a`. */
  compareDates: (a: DateInput, b: DateInput, format = GlobalDateFormats.mysql): number =>
    readUtc(b, format).diff(readUtc(a, format)),

  /** Days between two local dates. Fractional across a daylight saving change. */
  differenceBetweenDates: (a: DateInput, b: DateInput = new Date()): number =>
    (dayjs(b).startOf('day').valueOf() - dayjs(a).startOf('day').valueOf()) / DAY,

  timeToHoursMinsSecs: (seconds: number | string = 0): Duration => splitSeconds(seconds),

  timeToHoursMinsSecsStr(seconds: number | string = 0, withHours = true): string {
    const time = splitSeconds(Math.max(Number(seconds), 0));
    const parts = [time.minutes, time.seconds];
    return (withHours ? [time.hours, ...parts] : parts).map(pad).join(':');
  },

  /** A duration in minutes, in words. */
  clockFormatTime(duration: number | null | undefined): string {
    const { hours, minutes } = splitSeconds(60 * (duration ?? 0));
    if (hours && minutes) return i18n.t('time.hours_minutes', { hours, minutes: pad(minutes) });
    if (hours) return hours === 1 ? i18n.t('time.one_hour') : i18n.t('time.n_hours', { hours });
    if (minutes) return minutes === 1 ? i18n.t('time.one_minute') : i18n.t('time.n_minutes', { minutes });
    return i18n.t('time.no_minute');
  },

  clockSecondFormatTime(duration: number | string = 0): string {
    const { hours, minutes, seconds } = splitSeconds(duration);
    return `${pad(hours)}h${pad(minutes)}m${pad(seconds)}s`;
  },

  /** An ISO 8601 duration in hundredths of a second; 0 when it is malformed. */
  ISODurationToCentisec(text: string): number {
    const values = ISO_DURATION.exec(text)?.slice(1) ?? [];
    return values.reduce(
      (sum, value, index) => sum + Math.round(Number(value ?? 0) * (CENTISECONDS[index] ?? 0)),
      0,
    );
  },

  /** Hours, minutes and seconds separated by colons, in milliseconds; 0 when the text is malformed. */
  convertToMs(text: string | null | undefined): number {
    const parts = String(text).split(':').map(Number);
    if (!parts.every(part => Number.isFinite(part) && part >= 0)) return 0;
    const [hours = 0, minutes = 0, seconds = 0] = parts;
    return hours * 3600000 + minutes * 60000 + seconds * 1000;
  },

  /** Without an end, only the start; without a start, a dash. */
  formatSessionDate(start: string, end: string): string {
    const sessionStartDate = DateUtils.formatDate(start);
    const sessionEndDate = DateUtils.formatDate(end);
    if (!sessionStartDate || !sessionEndDate) return sessionStartDate || '-';
    if (!DateUtils.isSameDay(start, end))
      return i18n.t('session_dates', { sessionStartDate, sessionEndDate });
    return i18n.t('session_date_time', {
      sessionDate: DateUtils.formatDate(start, i18n.t('date_day_format')),
      sessionStartTime: DateUtils.formatDate(start, i18n.t('time_format')),
      sessionEndTime: DateUtils.formatDate(end, i18n.t('time_format')),
    });
  },
};
