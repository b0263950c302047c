import { messageOf } from '#/core/errors';
import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { permissions } from '#/core/services/Permissions';
import { ToastService } from '#/core/services/ToastService';
import { alerts } from '#/platform/alerts';
import { pickers } from '#/platform/pickers';
import type { CameraOptions, LibraryOptions, PickedFile } from '#/platform/pickers/types';
import type { TextKey } from '#/translations/table';

export type PickedMedia = {
  uri: string;
  type: 'image' | 'video';
  /** Upload metadata. */
  name: string;
  mimeType?: string;
};

/** Shows the error to the user. Without it, only the caller is told. */
type Display = { displayError?: boolean };

type Source = {
  isAllowed: () => Promise<boolean>;
  open: () => Promise<PickedFile | null>;
  refusal: TextKey;
  failure: string;
};

const toPickedMedia = ({ uri, name, type }: PickedFile): PickedMedia => ({
  uri,
  type: type?.startsWith('image') ? 'image' : 'video',
  name,
  mimeType: type,
});

const showRefusal = (message: TextKey) =>
  alerts.show({
    title: i18n.t('permission_denied_title'),
    message: i18n.t(message),
    buttons: [{ text: i18n.t('ok') }],
    cancelable: true,
  });

/** The picker's error code; its message when the code is missing or the catch-all "others". */
const describeFailure = (error: unknown) => {
  const code = error instanceof Error && 'code' in error ? error.code : undefined;
  return typeof code === 'string' && code !== 'others' ? code : messageOf(error);
};

const pick = async (
  { isAllowed, open, refusal, failure }: Source,
  displayError = false,
): Promise<PickedMedia | null> => {
  if (!(await isAllowed())) {
    if (displayError) showRefusal(refusal);
    throw new Error('permission_denied');
  }
  try {
    const file = await open();
    return file && toPickedMedia(file);
  } catch (error) {
    const message = `${failure}: ${describeFailure(error)}`;
    if (displayError) ToastService.showError(i18n.t('something_went_wrong'));
    CrashReporter.captureException(message);
    console.warn(message);
    throw new Error(message);
  }
};

/** Each resolves null when the user cancels. */
export const mediaPicker = {
  launchImageLibrary({ displayError, ...options }: LibraryOptions & Display) {
    return pick(
      {
        isAllowed: permissions.requestImageLibraryPermission,
        open: () => pickers.pickMedia(options),
        refusal: 'access_photos_or_media_denied',
        failure: 'Failed on launchImageLibrary',
      },
      displayError,
    );
  },

  launchCamera({ displayError, ...options }: CameraOptions & Display) {
    const isPhoto = options.mediaType === 'photo';
    return pick(
      {
        isAllowed: isPhoto ? permissions.requestCameraPermission : permissions.requestRecordVideoPermission,
        open: () => pickers.captureMedia(options),
        refusal: 'camera_denied_text',
        failure: 'Failed on camera',
      },
      displayError,
    );
  },
};
