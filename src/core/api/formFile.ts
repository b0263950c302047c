import type { PickedFile } from '#/platform/pickers/types';

/** A local file, which React Native reads during the upload. Android streams it; iOS loads it into memory. */
export class FormFile {
  constructor(
    readonly uri: string,
    readonly name: string,
    readonly type: string,
  ) {}
}

type FormPart = { fieldName: string; uri?: string; name?: string; headers: Record<string, string> };

declare global {
  interface FormData {
    append(name: string, value: string | FormFile): void;
    /** What React Native sends. */
    getParts(): FormPart[];
  }
}

export const formFile = async ({ uri, name, type = 'application/octet-stream' }: PickedFile) =>
  new FormFile(uri, name, type);

const withFileName = (part: FormPart): FormPart => {
  if (part.name === undefined) return part;
  const fileName = part.name
    .replaceAll('/', '_')
    .replace(/["\r\n]/g, character => encodeURIComponent(character));
  const disposition = `form-data; name="${part.fieldName}"; filename="${fileName}"`;
  return { ...part, headers: { ...part.headers, 'content-disposition': disposition } };
};

/** Sends file names as browsers do. React Native percent-encodes them, and learners would see them like that. */
export const withFileNames = (form: FormData) => {
  const parts = form.getParts().map(withFileName);
  return Object.assign(form, { getParts: () => parts });
};
