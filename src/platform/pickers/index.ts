import { copyFile } from '@dr.pogodin/react-native-fs';
import { getDocumentAsync } from 'expo-document-picker';
import { Paths } from 'expo-file-system';
import {
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { files } from '#/platform/files';
import type { PickedFile, Pickers } from './types';

const MEDIA_TYPES: Record<'photo' | 'video' | 'mixed', MediaType[]> = {
  photo: ['images'],
  video: ['videos'],
  mixed: ['images', 'videos'],
};

/** Where the two pickers and the video recorder put their files, under the cache directory. */
const CACHE_FOLDERS = ['ImagePicker', 'DocumentPicker', 'Camera'];

const isAndroid = Platform.OS === 'android';

const nameOf = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1);

const readAsset = ({ assets }: ImagePickerResult): PickedFile | null => {
  const asset = assets?.[0];
  if (!asset) return null;
  const { uri, fileName, mimeType, fileSize } = asset;
  return { uri, name: fileName ?? nameOf(uri), type: mimeType, size: fileSize };
};

/**
 * Keeps only the extension of the name, which comes from another app. expo-file-system would leave the copy empty if
 * that app streams the document.
 */
const copyDocument = async (uri: string, name: string) => {
  const folder = Paths.join(Paths.cache, 'DocumentPicker');
  await files.makeDirectory(folder);
  const copy = `${folder}/${Date.now()}${/\.\w+$/.exec(name)?.[0] ?? ''}`;
  await copyFile(uri, copy);
  return copy;
};

export const pickers: Pickers = {
  async pickMedia({ mediaType, videoMaxDuration }) {
    const options = {
      mediaTypes: MEDIA_TYPES[mediaType],
      videoMaxDuration,
      // Convert HEIC photos, which browsers and the backend can't read. Transcoding videos would take too
      // long.
      preferredAssetRepresentationMode:
        mediaType === 'video' ? Representation.Current : Representation.Compatible,
      // Android converts photos only below the full quality.
      quality: isAndroid ? 0.9 : 1,
      // iCloud may hold the only copy of a video.
      shouldDownloadFromNetwork: true,
    };
    return readAsset(await launchImageLibraryAsync(options));
  },
  async captureMedia({ mediaType, durationLimit }) {
    const options = { mediaTypes: MEDIA_TYPES[mediaType], videoMaxDuration: durationLimit };
    return readAsset(await launchCameraAsync(options));
  },
  async pickDocument() {
    // Android's picker copies documents on the UI thread.
    const document = (await getDocumentAsync({ copyToCacheDirectory: !isAndroid })).assets?.[0];
    if (!document) return null;
    const { uri, name, mimeType, size } = document;
    return { uri: isAndroid ? await copyDocument(uri, name) : uri, name, type: mimeType, size };
  },
  async removeCopies() {
    await Promise.all(CACHE_FOLDERS.map(folder => files.remove(Paths.join(Paths.cache, folder))));
  },
};
