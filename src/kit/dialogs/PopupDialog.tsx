import { memo, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Dimensions, type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { IconButton } from '#/kit/buttons/IconButton';
import { ScrollView, type ScrollViewHandle, type ScrollViewProps } from '#/kit/lists/ScrollView';
import { HeadingText } from '#/kit/text/HeadingText';
import { getBottomSpace, getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';
import { device } from '#/platform/device';

import { DialogContainer, type DialogContainerProps } from './DialogContainer';

const TABLET_SHARE = 0.9;
const TABLET_MAX_WIDTH = 640;
const LABEL_ROOM = metrics.GRIDx4;

/** The widest an image may be in a dialog with `useDynamicHeight`. */
export const getDialogMediaMaxWidth = (orientation: ScreenOrientation) => {
  if (!device.isTablet) return metrics.getMediaMaxWidth(orientation, true, false);
  return Math.min(TABLET_SHARE * Dimensions.get('window').width, TABLET_MAX_WIDTH) - 2 * metrics.PAGE_PADDING;
};

interface PopupDialogProps extends DialogContainerProps {
  title: string;
  /** Called when the close button is pressed. */
  onDismiss?: () => void;
  FooterComponent?: ReactNode;
  screenOrientation?: ScreenOrientation;
  /** When offline, leaves room for the offline banner. */
  isConnected?: boolean;
  dialogStyle?: StyleProp<ViewStyle>;
  showDismissButton?: boolean;
  withScrollView?: boolean;
  textAlignCenter?: boolean;
  dialogContentPadding?: number;
  /** Sizes to the content instead of filling the screen, and on a tablet to a readable width. */
  useDynamicHeight?: boolean;
  scrollViewRef?: Ref<ScrollViewHandle>;
  /** For when the keyboard leaves no room for the title bar and the footer. */
  showOnlyBody?: boolean;
}

/** A tab stop while its content overflows: the keyboard could not scroll plain text otherwise. */
function ScrollingBody({ ref, children, ...props }: ScrollViewProps) {
  const [height, setHeight] = useState(Infinity);
  const [contentHeight, setContentHeight] = useState(0);
  const scrollView = useRef<ScrollViewHandle>(null);
  const content = useRef<View>(null);
  useImperativeHandle<ScrollViewHandle | null, ScrollViewHandle | null>(ref, () => scrollView.current);

  /** Leaves as much room as possible for what a search finds below its field. */
  const showFocusedField = () => {
    if (!content.current || device.system === 'web') return;
    TextInput.State.currentlyFocusedInput()?.measureLayout(content.current, (_x, y) =>
      scrollView.current?.scrollTo({ y: y - LABEL_ROOM, animated: false }),
    );
  };
  const handleHeight = (nextHeight: number) => {
    setHeight(nextHeight);
    // The keyboard has opened.
    if (nextHeight < height) showFocusedField();
  };
  return (
    <ScrollView
      {...props}
      ref={scrollView}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      tabIndex={contentHeight > height + 1 ? 0 : undefined}
      onLayout={({ nativeEvent }) => handleHeight(nativeEvent.layout.height)}
      onContentSizeChange={(_width, nextHeight) => setContentHeight(nextHeight)}
    >
      <View ref={content}>{children}</View>
    </ScrollView>
  );
}

export const PopupDialog = memo(function PopupDialog({
  title,
  onDismiss,
  FooterComponent,
  screenOrientation,
  isConnected = false,
  dialogStyle,
  showDismissButton = true,
  withScrollView = true,
  textAlignCenter = false,
  dialogContentPadding = metrics.PAGE_PADDING,
  useDynamicHeight = false,
  scrollViewRef,
  showOnlyBody = false,
  children,
  ...containerProps
}: PopupDialogProps) {
  const orientation = useScreenOrientation();
  const isLandscape = metrics.isLandscape(screenOrientation ?? orientation);
  const margins = {
    marginBottom: metrics.GRIDx2 + (isConnected ? getBottomSpace() : 0),
    marginHorizontal: metrics.GRIDx2 + (isLandscape ? getHorizontalSpace() : 0),
  };
  return (
    <DialogContainer accessibilityLabel={title} {...containerProps}>
      <View style={[styles.dialog, useDynamicHeight ? styles.dynamic : styles.full, margins, dialogStyle]}>
        {!showOnlyBody && (
          <View style={styles.titleBar}>
            {textAlignCenter && <View />}
            <HeadingText type="dialogTitle" role="heading" style={styles.title}>
              {title}
            </HeadingText>
            {showDismissButton && (
              <IconButton
                name="fail"
                size={fontsScales.m.fontSize}
                color={colors.baliHaiGrey}
                accessibilityLabel={i18n.t('close')}
                onPress={() => onDismiss?.()}
              />
            )}
          </View>
        )}
        {withScrollView ? (
          <ScrollingBody ref={scrollViewRef} contentContainerStyle={{ padding: dialogContentPadding }}>
            {children}
          </ScrollingBody>
        ) : (
          children
        )}
        {FooterComponent && !showOnlyBody ? <View style={styles.footer}>{FooterComponent}</View> : null}
      </View>
    </DialogContainer>
  );
});

const styles = StyleSheet.create({
  dialog: {
    alignSelf: 'stretch',
    marginTop: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
    shadowColor: '#000',
    shadowOffset: { width: 1, height: 1 },
    shadowOpacity: 0.2,
    shadowRadius: 1,
  },
  full: { flex: 1 },
  dynamic: {
    flexShrink: 1,
    ...(device.isTablet && {
      alignSelf: 'center',
      width: `${100 * TABLET_SHARE}%`,
      maxWidth: TABLET_MAX_WIDTH,
    }),
  },
  titleBar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: metrics.GRIDx2,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingVertical: device.isTablet ? 2.5 * metrics.GRIDx1 : metrics.GRIDx3,
    borderBottomWidth: 1,
    borderBottomColor: colors.catskillWhite,
  },
  title: { flexShrink: 1 },
  footer: {
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingVertical: metrics.GRIDx3,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
});
