import { device } from '#/platform/device';
import { orientation } from '#/platform/orientation';
import type { ScreenOrientation } from '#/platform/orientation/types';

export type { ScreenOrientation };

const PORTRAIT_ROUTES = new Set([
  'Reconnection',
  'Login',
  'ForgottenCompany',
  'ForgottenPassword',
  'SSOScreen',
  'PasswordChange',
  'ExamCamera',
  'ExamCameraPreview',
  'CatalogShareTrainingByEmail',
  'Registration',
  // On a phone in landscape, the levels header leaves no room for the list.
  ...(device.isTablet ? [] : ['Objectives']),
]);

export class OrientationService {
  static readonly PORTRAIT: ScreenOrientation = 'portrait';
  static readonly LANDSCAPE: ScreenOrientation = 'landscape';

  static lockPortrait() {
    void orientation.lockPortrait();
  }

  static allowLandscape() {
    void orientation.unlock();
  }

  static getScreenOrientation(): ScreenOrientation {
    return orientation.current();
  }

  static isLandscape(): boolean {
    return orientation.current() === OrientationService.LANDSCAPE;
  }

  static onScreenChanged(routeName: string) {
    if (PORTRAIT_ROUTES.has(routeName)) {
      OrientationService.lockPortrait();
    } else {
      OrientationService.allowLandscape();
    }
  }
}
