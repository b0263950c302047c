import { messageOf } from '#/core/errors';
import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ToastService } from '#/core/services/ToastService';
import { permissions as system } from '#/platform/permissions';
import type { Permission, PermissionAnswer } from '#/platform/permissions/types';

const requestPermissions = async (
  list: Permission[],
  accepted: readonly PermissionAnswer[] = ['granted'],
): Promise<boolean> => {
  try {
    const answers = await system.request(list);
    return answers.every(answer => accepted.includes(answer));
  } catch (error) {
    CrashReporter.captureMessage(`Error requesting permission ${list}: ${messageOf(error)})`);
    ToastService.showError(i18n.t('something_went_wrong'));
    return false;
  }
};

/** Each use case requests all its permissions at once. Permissions the OS doesn't have count as granted. */
export const permissions = {
  requestPermissions,
  requestCameraPermission: () => requestPermissions(['camera']),
  requestRecordVideoPermission: () => requestPermissions(['camera', 'microphone']),
  requestImageLibraryPermission: () => requestPermissions(['photoLibrary'], ['granted', 'limited']),
  requestTrackingTransparency: () => requestPermissions(['tracking']),
  requestWriteStorage: () => requestPermissions(['storage']),
};
