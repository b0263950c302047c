import { readBody } from './body';
import { readFields } from './fields';

describe('readFields', () => {
  it('parses arrays and objects from bracket notation', () => {
    const query = new URLSearchParams(
      'steps[0][idStep]=4&steps[0][state]=success&steps[1][idStep]=5&data[signature]=a%26b&types[]=x&types[]=y&plain=1',
    );
    expect(readFields(query)).toEqual({
      steps: [{ idStep: '4', state: 'success' }, { idStep: '5' }],
      data: { signature: 'a&b' },
      types: ['x', 'y'],
      plain: '1',
    });
  });

  it.each([
    ['a=1&a=2', /sent twice/],
    ['a=1&a[b]=2', /both a value and a record/],
    ['a[b=1', /Malformed/],
  ])('rejects %s', (query, reason) => {
    expect(() => readFields(new URLSearchParams(query))).toThrow(reason);
  });
});

describe('readBody', () => {
  const encode = async (form: FormData) => {
    const request = new Request('http://platform', { method: 'POST', body: form });
    return { type: request.headers.get('content-type') ?? '', raw: Buffer.from(await request.arrayBuffer()) };
  };

  it('preserves multipart fields and files byte for byte', async () => {
    const bytes = Buffer.from([0, 13, 10, 45, 45, 255]);
    const form = new FormData();
    form.append('data[note]', 'line\r\n--end é');
    form.append('file', new File([bytes], 'a "b".jpg', { type: 'image/jpeg' }));
    const { type, raw } = await encode(form);
    const { fields } = readBody(type, raw);
    expect(fields).toMatchObject({
      data: { note: 'line\r\n--end é' },
      file: { fileName: 'a "b".jpg', type: 'image/jpeg', bytes },
    });
    expect(() => readBody(type, raw.subarray(0, -10))).toThrow(/cut off/);
  });
});
