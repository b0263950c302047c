import { files } from '#/platform/files';
import type { PickedFile } from '#/platform/pickers.types';

export class FormFile extends File {}

/** A file as the value of a form's field. */
export const formFile = async ({ uri, name, type }: PickedFile) => {
  const content = await (await fetch(await files.displayUri(uri))).blob();
  return new FormFile([content], name, { type: type ?? content.type });
};
