import { serverDate } from '../dates';
import { type Fields, optionalText } from './fields';
import { malformed } from './refusal';

/** Reads a "from_to" range of days, either of which may be open, as a test for a time. */
export const dayRangeTest = (query: Fields, name: string): ((time: number | null) => boolean) => {
  const range = optionalText(query, name);
  if (range === undefined) return () => true;
  const [, from, to] = /^(\d{4}-\d\d-\d\d)?_(\d{4}-\d\d-\d\d)?$/.exec(range) ?? [];
  if (!from && !to) throw malformed(`Field "${name}" must be a range such as 2026-05-01_2026-05-31`);
  return time => {
    if (time === null) return false;
    const day = serverDate(time).slice(0, 10);
    return day >= (from ?? day) && day <= (to ?? day);
  };
};
