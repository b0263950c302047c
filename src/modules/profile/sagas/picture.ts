/*
 * Clears the cached images and videos of the screens, and replaces the learner's profile picture.
 * Clearing takes the screens one by one, deleting the files first and dropping their records
 * after. A new picture goes from the picker through toUploadFile to the server, and the store
 * receives the URL from the reply, not the local file. Both jobs report failures themselves.
 */
import { api } from '#/core/api/api';
import { toUploadFile } from '#/core/api/uploads';
import { i18n } from '#/core/i18n/i18n';
import { getDirectoryPath, TYPE_IMAGE, TYPE_VIDEO } from '#/core/media/fileUtils';
import { removeFilesByScreen } from '#/core/media/mediaActions';
import { UPLOAD_TYPE, type UploadType } from '#/core/profile/constants';
import { storeProfileImage, type updateProfileImage } from '#/core/profile/profileActions';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { mediaPicker, type PickedMedia } from '#/core/services/MediaPicker';
import { ToastService } from '#/core/services/ToastService';
import { call, type Saga, put } from '#/core/store/effects';
import { reportFailure } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { files } from '#/platform/files';
import { PROFILE_FLAGS } from '../constants';

/** Downloaded steps use a separate screen key, which is kept. */
const SCREENS = ['home', 'catalog', 'profile', 'news', 'training', 'objectives'];

/**
 * If removing the images throws, the videos are not tried, but the records are still dropped
 * before the error reaches removeImages.
 */
function* removeScreenFiles(screen: string): Saga {
  try {
    yield* call(files.remove, getDirectoryPath(TYPE_IMAGE, screen));
    yield* call(files.remove, getDirectoryPath(TYPE_VIDEO, screen));
  } finally {
    // A record without its file would never be downloaded again.
    yield* put(removeFilesByScreen(screen));
  }
}

function* removeImages(): Saga {
  try {
    // The first failure ends the loop. If "profile" fails, "home" and "catalog" are already
    // cleared, "news" and those after it are untouched, and no success message appears.
    for (const screen of SCREENS) yield* call(removeScreenFiles, screen);
    Analytics.logEvent('RemoveCachedImages');
    ToastService.showSuccess(i18n.t('remove_img_cache_ok'));
  } catch (error) {
    reportFailure('The cached images could not be removed', error);
  }
}

export const removeImageCacheSaga = () => withFlag(PROFILE_FLAGS.removingImageCache, removeImages());

const pickPicture = (uploadType: UploadType) => {
  // Any upload type other than CHOOSE_PHOTO opens the camera.
  const pick =
    uploadType === UPLOAD_TYPE.CHOOSE_PHOTO ? mediaPicker.launchImageLibrary : mediaPicker.launchCamera;
  return pick({ displayError: true, mediaType: 'photo' });
};

function* uploadPicture(picture: PickedMedia): Saga {
  try {
    const file = yield* call(toUploadFile, picture, 'user-profile-picture');
    const reply = yield* api.post<{ imgUrl?: string } | null>('/mobiles/updateUserProfileImage', {
      file,
      bucket: 'picture',
      path: 'users/',
    });
    // Without a URL there is nothing to show, so the stored picture is kept and the learner gets
    // the error toast.
    if (!reply?.imgUrl) return reportFailure('The upload response has no image URL');
    yield* put(storeProfileImage(reply.imgUrl));
    Analytics.logEvent('UploadProfilePicture');
  } catch (error) {
    reportFailure('The profile picture could not be sent', error);
    CrashReporter.captureMessage('Failed to upload the profile picture');
  }
}

export function* updateProfileImageSaga({ payload }: ReturnType<typeof updateProfileImage>): Saga {
  // The picker shows its own errors.
  const picture = yield* call(() => pickPicture(payload.uploadType).catch(() => null));
  // The flag is raised only once there is a picture, so it stays down while the picker is open. A
  // picker that fails gives null, which ends the saga without a request.
  if (picture) yield* withFlag(PROFILE_FLAGS.uploadingPicture, uploadPicture(picture));
}
