import { capture } from '#/platform/browser/camera';
import { createCopyUrl, revokeCopies } from '#/platform/browser/copies';
import type { PickedFile, Pickers } from './types';

const ACCEPTED = { photo: 'image/*', video: 'video/*', mixed: 'image/*,video/*' };

const describe = (content: Blob, name: string): PickedFile => ({
  uri: createCopyUrl(content),
  name,
  type: content.type || undefined,
  size: content.size,
});

const pickFile = (accept: string) =>
  new Promise<PickedFile | null>(resolve => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    input.oncancel = () => resolve(null);
    input.onchange = () => {
      const file = input.files?.[0];
      resolve(file ? describe(file, file.name) : null);
    };
    input.click();
  });

export const pickers: Pickers = {
  pickMedia: ({ mediaType }) => pickFile(ACCEPTED[mediaType]),
  async captureMedia({ mediaType, durationLimit }) {
    const recording = await capture(mediaType, durationLimit);
    return recording && describe(recording.content, `${mediaType}-${Date.now()}.${recording.extension}`);
  },
  pickDocument: () => pickFile(''),
  removeCopies: async () => revokeCopies(),
};
