import { files } from '#/platform/files';
import type { PickedFile } from '#/platform/pickers/types';

export class FormFile extends File {}

export const formFile = async ({ uri, name, type = 'application/octet-stream' }: PickedFile) =>
  new FormFile([await files.readBytes(uri)], name, { type });

export const withFileNames = (form: FormData) => form;
