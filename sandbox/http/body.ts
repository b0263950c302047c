import { type Field, type Fields, readFields, UploadedFile } from './fields';
import { malformed } from './refusal';

type BodyKind = 'none' | 'multipart' | 'url-encoded' | 'json' | 'other';

export interface Body {
  kind: BodyKind;
  fields: Fields;
  json?: unknown;
}

const LINE = '\r\n';

const parameter = (header: string, name: string) => {
  const [, quoted, plain] = new RegExp(`;\\s*${name}=(?:"([^"]*)"|([^;\\s]+))`, 'i').exec(header) ?? [];
  return quoted ?? plain;
};

/** Browsers escape only quotes and line breaks in multipart field names. */
const unescapeName = (name: string) =>
  name.replace(/%(22|0D|0A)/gi, (_, code: string) => String.fromCharCode(parseInt(code, 16)));

const readPart = (part: Buffer): [string, Field] => {
  const headEnd = part.indexOf(LINE + LINE);
  if (headEnd < 0) throw malformed('A part of the multipart body has no headers');
  const headers = new Map(
    part
      .toString('utf8', 0, headEnd)
      .split(LINE)
      .map(line => [
        line.slice(0, line.indexOf(':')).trim().toLowerCase(),
        line.slice(line.indexOf(':') + 1).trim(),
      ]),
  );
  const disposition = headers.get('content-disposition') ?? '';
  const name = parameter(disposition, 'name');
  if (!disposition.startsWith('form-data') || name === undefined) {
    throw malformed('A part of the multipart body has no name');
  }
  const content = part.subarray(headEnd + 4);
  const fileName = parameter(disposition, 'filename');
  if (fileName === undefined) return [unescapeName(name), content.toString('utf8')];
  const type = headers.get('content-type') ?? 'application/octet-stream';
  return [unescapeName(name), new UploadedFile(unescapeName(fileName), type, content)];
};

const readMultipart = (contentType: string, raw: Buffer) => {
  const boundary = parameter(contentType, 'boundary');
  if (!boundary) throw malformed('The multipart body has no boundary in its Content-Type');
  const opening = `--${boundary}`;
  if (!raw.subarray(0, opening.length).equals(Buffer.from(opening))) {
    throw malformed('The multipart body does not begin with its boundary');
  }
  const parts: [string, Field][] = [];
  let start = opening.length;
  while (raw.toString('latin1', start, start + 2) === LINE) {
    const end = raw.indexOf(LINE + opening, start);
    if (end < 0) throw malformed('The multipart body is cut off');
    parts.push(readPart(raw.subarray(start + 2, end)));
    start = end + LINE.length + opening.length;
  }
  if (raw.toString('latin1', start, start + 2) !== '--') throw malformed('The multipart body is cut off');
  return readFields(parts);
};

const readJson = (raw: Buffer): unknown => {
  try {
    return JSON.parse(raw.toString('utf8'));
  } catch {
    throw malformed('The body is not JSON');
  }
};

export const readBody = (contentType: string, raw: Buffer): Body => {
  if (raw.length === 0) return { kind: 'none', fields: {} };
  const [type = ''] = contentType.toLowerCase().split(';');
  switch (type.trim()) {
    case 'multipart/form-data':
      return { kind: 'multipart', fields: readMultipart(contentType, raw) };
    case 'application/x-www-form-urlencoded':
      return { kind: 'url-encoded', fields: readFields(new URLSearchParams(raw.toString('utf8'))) };
    case 'application/json':
    case 'application/x-amz-json-1.1':
      return { kind: 'json', fields: {}, json: readJson(raw) };
    default:
      return { kind: 'other', fields: {} };
  }
};
