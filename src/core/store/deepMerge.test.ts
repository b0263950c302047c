import { deepMerge } from '#/core/store/deepMerge';

type Item = { title?: string | null; steps?: number[]; stats?: { score?: number; time?: number } };

it('merges records, replaces lists, and keeps what is undefined or unchanged', () => {
  const stored: Record<number, Item> = {
    1: { title: 'Boots', steps: [4, 5, 6], stats: { score: 1, time: 2 } },
    2: { title: 'Tents' },
  };
  const before = JSON.stringify(stored);
  const merged = deepMerge(stored, {
    1: { title: null, steps: [7], stats: { score: undefined, time: 3 } },
    2: { title: 'Tents' },
    3: { title: 'Ropes' },
  });
  expect(merged).toEqual({
    1: { title: null, steps: [7], stats: { score: 1, time: 3 } },
    2: { title: 'Tents' },
    3: { title: 'Ropes' },
  });
  expect(merged[2]).toBe(stored[2]);
  expect(JSON.stringify(stored)).toBe(before);
});
