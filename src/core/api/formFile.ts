import type { PickedFile } from '#/platform/pickers/types';

/** A local file, which React Native streams from disk during the upload. */
export class FormFile {
  constructor(
    readonly uri: string,
    readonly name: string,
    readonly type: string,
  ) {}
}

declare global {
  interface FormData {
    append(name: string, value: string | FormFile): void;
  }
}

export const formFile = async ({ uri, name, type = 'application/octet-stream' }: PickedFile) =>
  new FormFile(uri, name, type);
