import type { PickedFile } from '#/platform/pickers/types';

/** A file on the device, which the system reads while the form is sent. */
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

/** A file as the value of a form's field. */
export const formFile = async ({ uri, name, type = 'application/octet-stream' }: PickedFile) =>
  new FormFile(uri, name, type);
