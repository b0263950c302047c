import { malformed } from './refusal';

export class UploadedFile {
  constructor(
    readonly fileName: string,
    readonly type: string,
    readonly bytes: Buffer,
  ) {}

  toJSON() {
    return { fileName: this.fileName, type: this.type, size: this.bytes.length };
  }
}

export type Field = string | UploadedFile | Field[] | Fields;
export interface Fields {
  [name: string]: Field;
}

const NAME = /^([^[\]]+)((?:\[[^[\]]*\])*)$/;

const pathOf = (name: string) => {
  const [, first, brackets] = NAME.exec(name) ?? [];
  if (first === undefined || brackets === undefined) throw malformed(`Malformed field name "${name}"`);
  return [first, ...[...brackets.matchAll(/\[([^[\]]*)\]/g)].map(([, key = '']) => key)];
};

const isRecord = (field: Field): field is Fields =>
  typeof field === 'object' && !Array.isArray(field) && !(field instanceof UploadedFile);

const emptyRecord = (): Fields => Object.create(null);

const place = (record: Fields, [key = '', ...rest]: string[], value: Field, name: string) => {
  const slot = key === '' ? String(Object.keys(record).length) : key;
  const present = record[slot];
  if (rest.length === 0) {
    if (present !== undefined) throw malformed(`Field "${name}" was sent twice`);
    record[slot] = value;
    return;
  }
  if (present !== undefined && !isRecord(present))
    throw malformed(`Field "${name}" is both a value and a record`);
  const inner = present ?? emptyRecord();
  record[slot] = inner;
  place(inner, rest, value, name);
};

const withLists = (field: Field): Field => {
  if (!isRecord(field)) return field;
  const entries = Object.entries(field).map(([key, value]) => [key, withLists(value)] as const);
  const isList = entries.length > 0 && entries.every(([key], index) => key === String(index));
  return isList ? entries.map(([, value]) => value) : Object.fromEntries(entries);
};

/** Parses bracket notation: `steps[0][idStep]=4` becomes `{ steps: [{ idStep: '4' }] }`. */
export const readFields = (pairs: Iterable<readonly [string, Field]>): Fields => {
  const record = emptyRecord();
  for (const [name, value] of pairs) place(record, pathOf(name), value, name);
  return Object.fromEntries(Object.entries(record).map(([name, field]) => [name, withLists(field)]));
};

export const optionalText = (fields: Fields, name: string) => {
  const field = fields[name];
  if (field !== undefined && typeof field !== 'string') throw malformed(`Field "${name}" must be a text`);
  return field;
};

export const text = (fields: Fields, name: string) => {
  const field = optionalText(fields, name);
  if (field === undefined) throw malformed(`Field "${name}" is missing`);
  return field;
};

export const oneOf = (fields: Fields, name: string, allowed: readonly string[]) => {
  const value = text(fields, name);
  if (!allowed.includes(value)) throw malformed(`Field "${name}" must be one of ${allowed.join(', ')}`);
  return value;
};

export const file = (fields: Fields, name: string) => {
  const field = fields[name];
  if (!(field instanceof UploadedFile)) throw malformed(`Field "${name}" must be a file`);
  return field;
};

export const record = (fields: Fields, name: string) => {
  const field = fields[name];
  if (field === undefined || !isRecord(field)) throw malformed(`Field "${name}" must be a record`);
  return field;
};

/** A form cannot carry an empty list, so a missing field reads as one. */
export const records = (fields: Fields, name: string) => {
  const field = fields[name] ?? [];
  if (!Array.isArray(field) || !field.every(isRecord))
    throw malformed(`Field "${name}" must be a list of records`);
  return field;
};

export const texts = (fields: Fields, name: string) => {
  const field = fields[name] ?? [];
  if (!Array.isArray(field) || !field.every(entry => typeof entry === 'string'))
    throw malformed(`Field "${name}" must be a list of texts`);
  return field;
};
