import { toIcs } from './ics';

it('escapes text, so that a title cannot add properties, and folds lines at 75 bytes', () => {
  const location = 'قاعة التدريب '.repeat(10);
  const ics = toIcs({ title: 'Boots, laces; a\\b\nURL:x', location }, 'id');

  expect(ics).toContain('SUMMARY:Boots\\, laces\\; a\\\\b\\nURL:x\r\n');
  expect(ics).not.toContain('DTSTART');
  expect(ics.split('\r\n').filter(line => Buffer.byteLength(line) > 75)).toEqual([]);
  expect(ics.replaceAll('\r\n ', '')).toContain(`LOCATION:${location}\r\n`);
});
