import { SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { DOCUMENT_DIRECTORY_PATH } from '#/core/documents/documentSelectors';
import { isRTLLocale, setRTL } from '#/core/i18n/locales';
import { currentLocaleSelector } from '#/core/i18n/localeStore';
import { IMAGES_DIRECTORY_PATH, VIDEOS_DIRECTORY_PATH } from '#/core/media/fileUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { CookieService } from '#/core/services/CookieService';
import { CrashReporter } from '#/core/services/CrashReporter';
import { NotificationService } from '#/core/services/NotificationService';
import { clearStore, type logOut } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { call, type Saga, put, select } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { keepUnsentWork } from '#/core/store/offlineQueue';
import { endOfBotConversationAction, isBexaActivatedSelector } from '#/modules/coach';
import { closeSocketIO } from '#/modules/community';
import { disablePushToken, pushTokenSelector } from '#/modules/push';
import { files } from '#/platform/files';
import { pickers } from '#/platform/pickers';

/** Per-user directories, deleted on sign-out. */
const USER_DIRECTORIES = [
  IMAGES_DIRECTORY_PATH,
  VIDEOS_DIRECTORY_PATH,
  DOCUMENT_DIRECTORY_PATH,
  SCORM_DIRECTORY,
];

/** For directories from earlier versions of the app. */
export const excludeUserFilesFromBackup = () => Promise.all(USER_DIRECTORIES.map(files.excludeFromBackup));

const removeDirectory = async (directory: string) => {
  try {
    await files.remove(directory);
  } catch (error) {
    console.warn(`The directory ${directory} could not be removed`, error);
  }
};

export function* removeUserFiles(): Saga {
  for (const directory of USER_DIRECTORIES) yield* call(removeDirectory, directory);
  yield* withFailureWarning('The picked files could not be removed', call(pickers.removeCopies));
}

const forgetCompany = () => {
  AuthSession.subdomain = null;
  AuthSession.sso_url = null;
  AuthSession.server = null;
  AuthSession.allowed_auths = [];
};

export function* logOutSaga({ payload: { referrer } }: ReturnType<typeof logOut>): Saga {
  if (NavigationService.getCurrentScreen() === 'Login' && referrer !== 'login') {
    // The session goes on, and the learner may choose to end it.
    yield* put(keepUnsentWork(false));
    return;
  }

  // These need the tokens and the conversation, which the cleared store no longer has.
  if (yield* select(isBexaActivatedSelector)) yield* put(endOfBotConversationAction());
  forgetCompany();
  yield* put(disablePushToken(yield* select(pushTokenSelector)));

  yield* put(clearStore());
  // They contain private messages, and a tap would open them for the next learner.
  void NotificationService.dismissAll();
  // Removing many downloads takes seconds, in which the app may be closed.
  CookieService.clearCookies();
  yield* removeUserFiles();
  // Pages that were still open may have stored something again.
  CookieService.clearCookies();
  setRTL(isRTLLocale(yield* select(currentLocaleSelector)));
  Analytics.logEvent('LogOut');
  CrashReporter.resetUserContext();
  Analytics.resetUser();
  yield* put(closeSocketIO());
}
