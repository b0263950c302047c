import { FormFile } from '#/core/api/formFile';

/**
 * Lists and records travel in brackets: `{ steps: [{ idStep: 4 }] }` as `steps[0][idStep]=4`. A list under a
 * name that ends in "[]" repeats that name. What is undefined, an empty list or an empty record is left out.
 */
function* fieldsOf(value: unknown, name: string): Generator<[name: string, value: string | FormFile]> {
  if (value === undefined) return;
  if (value instanceof FormFile) {
    yield [name, value];
  } else if (typeof value === 'object' && value !== null) {
    for (const [key, entry] of Object.entries(value)) {
      yield* fieldsOf(entry, name.endsWith('[]') ? name : `${name}[${key}]`);
    }
  } else {
    yield [name, String(value ?? '')];
  }
}

const fieldsOfRecord = (record: object) =>
  Object.entries(record).flatMap(([name, value]) => [...fieldsOf(value, name)]);

/** A multipart form; `formFile` makes the value of a field that holds a file. */
export const toFormData = (record: object) => {
  const form = new FormData();
  for (const [name, value] of fieldsOfRecord(record)) form.append(name, value);
  return form;
};

/** The url-encoded text that a PUT request carries. */
export const toUrlEncoded = (record: object) =>
  fieldsOfRecord(record)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

export const objectToQueryParams = (record: object) => `?${toUrlEncoded(record)}`;
