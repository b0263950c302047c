import { FormFile } from '#/core/api/formFile';

/**
 * Flattens to bracket notation: `{ steps: [{ idStep: 4 }] }` becomes `steps[0][idStep]=4`. An array under a
 * name ending in "[]" repeats that name. Undefined values and empty arrays or objects are omitted.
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

/** Builds a multipart body. Use `formFile` for file fields. */
export const toFormData = (record: object) => {
  const form = new FormData();
  for (const [name, value] of fieldsOfRecord(record)) form.append(name, value);
  return form;
};

/** Builds the url-encoded body of a PUT request. */
export const toUrlEncoded = (record: object) =>
  fieldsOfRecord(record)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

export const objectToQueryParams = (record: object) => `?${toUrlEncoded(record)}`;
