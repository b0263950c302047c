import { DateUtils, GlobalDateFormats } from './DateUtils';

const { mysqldate } = GlobalDateFormats;

afterEach(() => jest.useRealTimers());

it.each([
  [DateUtils.formatDate('2024-03-01 08:30:00', 'DD/MM/YYYY HH[h]mm'), '01/03/2024 08h30'],
  [DateUtils.formatDate('2024-03-01 23:59:59'), '2024/03/01, 23h59'],
  [DateUtils.formatDate('2024-03-01', 'DD.MM.YYYY HH[:]mm'), '01.03.2024 00:00'],
  [DateUtils.formatDate('2024-03-10 02:30:00', 'HH:mm'), '02:30'],
  [DateUtils.formatDate(new Date(Date.UTC(2024, 2, 1, 0, 5)), 'DD/MM/YYYY، HH[h]mm'), '01/03/2024، 00h05'],
  [DateUtils.formatDate(''), ''],
  [DateUtils.formatDate(null), ''],
  [DateUtils.formatDate('soon'), ''],
  [DateUtils.formatDate('0000-00-00 00:00:00'), ''],
  [
    DateUtils.formatFromIsoDate('2024-03-01T23:30:00.250Z', 'YYYY-MM-DD HH:mm:ss.SSS'),
    '2024-03-01 23:30:00.250',
  ],
  [DateUtils.formatFromIsoDate('2024-03-01T23:30Z', mysqldate), '2024-03-01'],
  [DateUtils.formatDateToISO('2024-03-01 08:30:00'), '2024-03-01T08:30:00.000Z'],
  [DateUtils.formatDateToISO('2024-03-01T08:30:00+02:00'), '2024-03-01T06:30:00.000Z'],
  [DateUtils.formatDateToISO(new Date(Date.UTC(2024, 2, 1, 8, 30))), '2024-03-01T08:30:00.000Z'],
  [DateUtils.formatDateToISO(''), ''],
  [DateUtils.formatDateToISO('0000-00-00 00:00:00'), ''],
])("formats dates in UTC regardless of the device's time zone: %s", (written, expected) => {
  expect(written).toBe(expected);
});

it('formats the current time in UTC', () => {
  jest.useFakeTimers({ now: Date.UTC(2024, 0, 31, 23, 30) });
  expect(DateUtils.currentUtcMysqlDate()).toBe('2024-01-31 23:30:00');
  expect(DateUtils.currentUtcDate(GlobalDateFormats.file)).toBe('20240131233000');
});

it.each([
  ['2024-03-01 00:00:00', '2024-03-01 23:59:59', true],
  ['2024-03-01 23:59:59', '2024-03-02 00:00:00', false],
])('compares the days of %s and %s in UTC', (a, b, expected) => {
  expect(DateUtils.isSameDay(a, b)).toBe(expected);
});

it('orders dates across a daylight saving change', () => {
  for (const day of ['2024-03-10', '2024-03-31', '2024-10-06']) {
    expect(DateUtils.compareDates(`${day} 01:59:00`, `${day} 03:01:00`)).toBe(62 * 60 * 1000);
  }
});

it('counts the days between two local dates', () => {
  const { differenceBetweenDates } = DateUtils;
  expect(differenceBetweenDates('2024-01-10 23:59:00', '2024-01-11 00:01:00')).toBe(1);
  expect(differenceBetweenDates(new Date(2024, 0, 10, 1), new Date(2024, 0, 10, 23))).toBe(0);
  expect(Math.round(differenceBetweenDates('2024-03-01', '2024-04-01'))).toBe(31);
  expect(differenceBetweenDates(new Date())).toBe(0);
});

it.each([
  [DateUtils.timeToHoursMinsSecsStr(-5), '00:00:00'],
  [DateUtils.timeToHoursMinsSecsStr('59.9'), '00:00:59'],
  [DateUtils.timeToHoursMinsSecsStr(360000), '100:00:00'],
  [DateUtils.timeToHoursMinsSecsStr(3725, false), '02:05'],
  [DateUtils.timeToHoursMinsSecsStr('abc'), '00:00:00'],
  [DateUtils.clockSecondFormatTime(NaN), '00h00m00s'],
  [DateUtils.clockSecondFormatTime(), '00h00m00s'],
  [DateUtils.clockSecondFormatTime(3725), '01h02m05s'],
  [DateUtils.clockFormatTime(0.5), '0 minute'],
  [DateUtils.clockFormatTime(undefined), '0 minute'],
  [DateUtils.clockFormatTime(1), '1 minute'],
  [DateUtils.clockFormatTime(45), '45 minutes'],
  [DateUtils.clockFormatTime(60), '1 hour'],
  [DateUtils.clockFormatTime(65), '1h05'],
  [DateUtils.clockFormatTime(1500), '25 hours'],
])('formats durations: %s', (written, expected) => {
  expect(written).toBe(expected);
});

it.each([
  ['PT1H30M', 540000],
  ['PT45.5S', 4550],
  ['P1DT2H30M', 9540000],
  ['P2M', 525960000],
  ['P1MT1M', 262986000],
  ['P1Y', 3155760000],
  ['P1H', 0],
  ['PT1X', 0],
  ['1H', 0],
  ['PTxH', 0],
  ['PT5S1M', 0],
  ['', 0],
])('parses the duration "%s"', (text, expected) => {
  expect(DateUtils.ISODurationToCentisec(text)).toBe(expected);
});

it('parses hours, minutes and seconds', () => {
  expect(DateUtils.convertToMs('0000:01:30.5')).toBe(90500);
  expect(DateUtils.convertToMs('0123:00:00')).toBe(442800000);
});

it.each(['abc', '00:xx:10', '-1:00:00', 'Infinity:00:00', '', null, undefined])(
  'reads the malformed time %p as 0',
  text => expect(DateUtils.convertToMs(text)).toBe(0),
);

it('formats a one-day session with times and a longer one with dates', () => {
  const { formatSessionDate } = DateUtils;
  const oneDay = formatSessionDate('2024-03-01 00:30:00', '2024-03-01 23:45:00');
  const twoDays = formatSessionDate('2024-03-01 09:00:00', '2024-03-02 17:00:00');
  expect(oneDay).toMatch(/2024\/03\/01\D+00:30\D+23:45/);
  expect(twoDays).toMatch(/2024\/03\/01, 09h00.+2024\/03\/02, 17h00/);
  expect(formatSessionDate('2024-03-01 09:00:00', '0000-00-00 00:00:00')).toBe('2024/03/01, 09h00');
  expect(formatSessionDate('0000-00-00 00:00:00', '0000-00-00 00:00:00')).toBe('-');
});
