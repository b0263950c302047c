import { objectToQueryParams, toFormData } from '#/core/api/forms';

import { readFields } from '../../../sandbox/http/fields';

const record = {
  timespent: 12,
  steps: [
    { idStep: 4, answers: ['a & b', 'é=[1]'] },
    { idStep: 5, isDone: false, note: undefined },
  ],
  'data[signature]': 'data:image/png;base64,AA+/=',
  comment: null,
};

const received = {
  timespent: '12',
  steps: [
    { idStep: '4', answers: ['a & b', 'é=[1]'] },
    { idStep: '5', isDone: 'false' },
  ],
  data: { signature: 'data:image/png;base64,AA+/=' },
  comment: '',
};

it('encodes arrays and objects in bracket notation, in forms and queries', () => {
  expect(readFields(Array.from(toFormData(record), ([name, value]) => [name, String(value)]))).toEqual(
    received,
  );
  expect(readFields(new URLSearchParams(objectToQueryParams(record)))).toEqual(received);
});

it('keeps plain values, and repeats a name that ends in brackets', () => {
  expect(objectToQueryParams({ size: 20, order: 'desc', after: undefined })).toBe('?size=20&order=desc');
  expect([...toFormData({ 'fileIds[]': [7, 8], talkId: 3 })]).toEqual([
    ['fileIds[]', '7'],
    ['fileIds[]', '8'],
    ['talkId', '3'],
  ]);
});
