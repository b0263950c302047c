import type { ComponentType, Ref } from 'react';
import {
  StyleSheet,
  ScrollView as SystemScrollView,
  type ScrollViewProps as SystemScrollViewProps,
} from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

import { AndroidRow } from './AndroidRow';
import { RefreshControl } from './RefreshControl';

/** What a ref to the component holds. */
export type ScrollViewHandle = SystemScrollView;

export interface ScrollViewProps extends Omit<SystemScrollViewProps, 'refreshControl'> {
  ref?: Ref<ScrollViewHandle>;
  /** Adds pull to refresh. */
  onRefresh?: () => void;
  refreshing?: boolean;
  /** Pass Gesture Handler's scroll view inside a gesture-driven container. The sign-in page must not load it. */
  Component?: ComponentType<SystemScrollViewProps>;
}

/**
 * The `keyboardDismissMode` of search results, which would stay behind an iPhone's keyboard. Browsers would close it at
 * any scroll, and Android would resize the view in mid-drag.
 */
export const CLOSE_KEYBOARD_ON_DRAG = device.system === 'ios' ? 'on-drag' : 'none';

/**
 * iOS reuses the views of closed rows, which it may have moved in RTL, and sets a new row's position only if it isn't 0.
 */
const ROW_START = { x: 0.01, y: 0 };

/** React Native's scroll view with pull to refresh, and with defaults that suit iPhones. */
export function ScrollView({
  onRefresh,
  refreshing = false,
  horizontal,
  Component,
  contentContainerStyle,
  ...props
}: ScrollViewProps) {
  // Rows that snap set their position themselves.
  const isFreeRow = horizontal && !props.snapToInterval;
  // React Native corrects the position of Android's rows only in RTL.
  const isAndroidRow = isFreeRow && device.system === 'android' && !isRTLMode();
  const Base = Component ?? (isAndroidRow ? AndroidRow : SystemScrollView);
  return (
    <Base
      // iOS scrolls to the top at a tap on the status bar, but only if a single visible scroll view wants it.
      scrollsToTop={!horizontal}
      // iOS would keep the scroll bar's insets from where the view was laid out, which may be beside the screen.
      automaticallyAdjustsScrollIndicatorInsets={false}
      contentOffset={isFreeRow && device.system === 'ios' && isRTLMode() ? ROW_START : undefined}
      {...props}
      horizontal={horizontal}
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      // React Native 0.86 ignores drags below the content on iOS, so a short page could only be pulled by its rows.
      contentContainerStyle={[onRefresh && styles.fullHeight, contentContainerStyle]}
    />
  );
}

/** For a list's `renderScrollComponent`. */
export const renderScrollView = (props: SystemScrollViewProps) => <ScrollView {...props} />;

const styles = StyleSheet.create({ fullHeight: { flexGrow: 1 } });
