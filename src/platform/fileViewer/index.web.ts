import { mediaLibrary } from '#/platform/mediaLibrary';
import type { FileViewer } from './types';

export const fileViewer: FileViewer = { share: mediaLibrary.save, open: mediaLibrary.save };
