import type { RangeValue } from './RangeSliderFilter';

/** Fits a stored range to the slider's current maximum: a bound above it becomes open. */
export const fitRange = (range: RangeValue | undefined, max: number | undefined): RangeValue => {
  if (!range?.metadata || !max) return { from: '', to: '' };
  const limit = (bound: number | '') => (bound !== '' && bound <= max ? bound : '');
  return { from: limit(range.from), to: limit(range.to), metadata: { min: 0, max } };
};

/** The range as the query value "from_to"; undefined if both bounds are open. */
export const formatRange = (range?: RangeValue) => {
  if (!range?.metadata || (range.from === '' && range.to === '')) return undefined;
  const { from, to, metadata } = range;
  return `${from === '' ? metadata.min : from}_${to === '' ? metadata.max : to}`;
};
