import { Dimensions } from 'react-native';

import { device } from '#/platform/device';

import { getDefaultStatusBarHeight, getHorizontalSpace } from './deviceSpaces';
import { OrientationService, type ScreenOrientation } from './OrientationService';

const { isTablet } = device;
const UNIT = isTablet ? 7.5 : 5;

const GRIDx2 = UNIT * 2;
const GRIDx3 = UNIT * 3;
const PAGE_PADDING = UNIT * 4;
const FAB_SIZE = 56;

const startWindow = Dimensions.get('window');

function isLandscape(orientation?: ScreenOrientation): boolean {
  return orientation === OrientationService.LANDSCAPE;
}

export function getNavBarHeight(orientation: ScreenOrientation = OrientationService.PORTRAIT): number {
  const isIos = device.system === 'ios';
  if (isTablet) return isIos ? 44 : 64;
  if (isLandscape(orientation)) return isIos ? 32 : 48;
  return isIos ? 44 : 56;
}

function getStatusBarHeight(orientation?: ScreenOrientation, safe = false): number {
  // In landscape, iPhones hide the status bar and iPads don't.
  const isHidden = device.system === 'ios' && !isTablet && isLandscape(orientation);
  return isHidden ? 0 : getDefaultStatusBarHeight(safe);
}

/** The widest an image or video may be inside a page. */
function getMediaMaxWidth(orientation?: ScreenOrientation, narrower = false, withFabSpace = true): number {
  let width = Dimensions.get('window').width - 2 * PAGE_PADDING;
  if (isLandscape(orientation)) width -= 2 * getHorizontalSpace();
  if (!narrower) return width;
  width -= 2 * GRIDx2;
  return isLandscape(orientation) && withFabSpace ? width - FAB_SIZE - GRIDx2 : width;
}

/** The widest an image may be inside a comment, beside its author's avatar. */
function getMediaMaxWidthForComment(
  orientation?: ScreenOrientation,
  narrower = false,
  isReply = false,
  avatarSize = 30,
): number {
  const width = getMediaMaxWidth(orientation, narrower) - avatarSize - GRIDx3 - 2 * GRIDx2;
  return isReply ? width - avatarSize - GRIDx3 : width;
}

/** Limits body text to a readable width. */
function getReadableWidthStyle(orientation?: ScreenOrientation) {
  const width = Dimensions.get('window').width - 2 * GRIDx3;
  return isLandscape(orientation)
    ? { width: width - 2 * GRIDx2 - 2 * FAB_SIZE, maxWidth: 80 * UNIT }
    : { width, maxWidth: 64 * UNIT };
}

/** From the top of the screen to the bottom of a header bar. */
function getScreenOffset(orientation = OrientationService.getScreenOrientation()): number {
  return getNavBarHeight(orientation) + getStatusBarHeight(orientation, true);
}

function getElevation() {
  return {
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.22,
    shadowRadius: 2.22,
    elevation: 3,
  };
}

export const metrics = {
  GRIDx1: UNIT,
  GRIDx2,
  GRIDx3,
  GRIDx4: UNIT * 4,
  GRIDx5: UNIT * 5,
  GRIDx6: UNIT * 6,
  GRIDx7: UNIT * 7,
  GRIDx8: UNIT * 8,
  GRIDx9: UNIT * 9,
  GRIDx10: UNIT * 10,
  PAGE_PADDING,
  CARD_PADDING: UNIT * 3,
  ELEMENTS_SPACING: UNIT * (isTablet ? 7 : 6),
  FAB_SIZE,
  INPUT_HEIGHT: isTablet ? 52 : 44,
  BUTTON_HEIGHT: isTablet ? 52 : 44,
  TEXT_AREA_HEIGHT: isTablet ? 220 : 180,
  LOGIN_INPUT_WIDTH: {
    width: Math.min(startWindow.width, startWindow.height) - 6 * UNIT,
    maxWidth: 64 * UNIT,
  },
  BORDER_RADIUS: 6,
  BORDER_RADIUS_ROUNDED: 50,
  BAR_HEIGHT: 56,
  HIT_SLOP: { top: 10, left: 10, bottom: 10, right: 10 },
  FADE_ANIMATION_DURATION: 300,
  QRCODE_BUTTON_DELAY_ANIMATION: 400,
  AUTHS_BUTTONS_ANIMATION_DURATION: 625,
  NAVIGATION_TRANSITION_DURATION: 500,
  SEARCH_DEBOUNCE_DURATION: 800,
  LINEAR_LAYOUT_ANIMATION: 250,
  ACTIVE_OPACITY: 0.6,
  DISABLED_OPACITY: 0.6,
  OVERLAY_OPACITY: 0.7,
  getNavBarHeight,
  isLandscape,
  getMediaMaxWidth,
  getMediaMaxWidthForComment,
  getStatusBarHeight,
  getReadableWidthStyle,
  getScreenOffset,
  getElevation,
};
