import { type PropsWithChildren, useRef, useState } from 'react';
import { type GestureResponderEvent, type ImageProps, StyleSheet, View } from 'react-native';
import type { ResumableZoomRefType } from 'react-native-zoom-toolkit';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { Pressable } from '#/kit/buttons/Pressable';
import { Touchable } from '#/kit/buttons/Touchable';
import { ZoomImage } from '#/kit/images/ZoomImage';
import { MAX_ZOOM, ZoomView } from '#/kit/images/ZoomView';
import { toLayoutSide } from '#/kit/text/textSides';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import type { HotSpotMarker } from '#/modules/learning';

import { CENTRE, clampToImage, CURSOR_ACTIONS, useKeyboardCursor } from './useKeyboardCursor';

export type Size = { width: number; height: number };

interface ZoomableImageProps extends PropsWithChildren {
  source: ImageProps['source'];
  size: Size;
  label: string;
  onPress?: (point: HotSpotMarker) => void;
}

const ZOOM_STEP = 0.5;
const CURSOR_SIZE = 24;

/** In the image's own coordinates, whatever the zoom. A browser's click has `offsetX` instead of `locationX`. */
function getPressedPoint({ nativeEvent }: GestureResponderEvent, { width, height }: Size) {
  const event: { locationX?: number; locationY?: number; offsetX?: number; offsetY?: number } = nativeEvent;
  const [x, y] = [event.locationX ?? event.offsetX, event.locationY ?? event.offsetY];
  if (x === undefined || y === undefined) return undefined;
  return clampToImage({ x: x / width, y: y / height });
}

function Cursor({ point, size }: { point: HotSpotMarker; size: Size }) {
  const place = {
    top: point.y * size.height - CURSOR_SIZE / 2,
    [toLayoutSide('left', isRTLMode())]: point.x * size.width - CURSOR_SIZE / 2,
  };
  return <View style={[styles.cursor, place]} />;
}

/** An image that zooms by pinch or by a button. Its children lie over it and follow the zoom. */
export function ZoomableImage({ source, size, label, onPress, children }: ZoomableImageProps) {
  const zoomView = useRef<ResumableZoomRefType>(null);
  const [zoom, setZoom] = useState(1);
  // A browser sends a click at the end of a drag.
  const hasPanned = useRef(false);
  const { cursor, cursorProps } = useKeyboardCursor();
  const isZoomed = zoom > 1;

  const stepZoom = () => {
    const next = zoom >= MAX_ZOOM ? 1 : Math.floor(zoom / ZOOM_STEP + 1) * ZOOM_STEP;
    zoomView.current?.zoom(next);
    setZoom(next);
  };
  const pressCursor = () => onPress?.(cursor ?? CENTRE);
  const press = (event: GestureResponderEvent) => {
    // For Enter, the browser passes its own keyboard event.
    if ('key' in event) return cursor && pressCursor();
    const point = getPressedPoint(event, size);
    // TalkBack's taps have no position.
    if (!point) pressCursor();
    else if (!hasPanned.current) onPress?.(point);
  };
  // In the browser, a drag pans the image when it is zoomed, and otherwise scrolls the page.
  const browserProps = { dataSet: { draggable: isZoomed } };

  return (
    <View>
      <View {...browserProps} onPointerDown={() => (hasPanned.current = false)} style={[styles.frame, size]}>
        <ZoomView
          ref={zoomView}
          tapsEnabled={false}
          panEnabled={isZoomed}
          onPanStart={() => (hasPanned.current = true)}
          onGestureEnd={() => setZoom(Math.round(10 * (zoomView.current?.getState().scale ?? 1)) / 10)}
        >
          <View style={size} onTouchStart={() => (hasPanned.current = false)}>
            <ZoomImage source={source} />
            <Pressable
              {...cursorProps}
              role="img"
              aria-label={label}
              tabIndex={onPress ? 0 : -1}
              disabled={!onPress}
              onPress={press}
              accessibilityActions={onPress ? CURSOR_ACTIONS : []}
              onAccessibilityTap={pressCursor}
              style={StyleSheet.absoluteFill}
            />
            {children}
            {cursor && onPress && <Cursor point={cursor} size={size} />}
          </View>
        </ZoomView>
      </View>
      <Touchable onPress={stepZoom} style={styles.zoomButton}>
        <Icon name="search" color={colors.text} />
        <ThemedText weight="bold">{`${zoom}×`}</ThemedText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: metrics.BORDER_RADIUS },
  cursor: {
    position: 'absolute',
    width: CURSOR_SIZE,
    height: CURSOR_SIZE,
    borderRadius: CURSOR_SIZE / 2,
    borderWidth: 3,
    borderColor: colors.text,
    boxShadow: `0 0 0 2px ${colors.white}`,
    pointerEvents: 'none',
  },
  zoomButton: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: metrics.GRIDx1,
    height: 44,
    marginTop: metrics.GRIDx2,
    paddingHorizontal: metrics.GRIDx3,
    borderRadius: 22,
    backgroundColor: colors.polarGrey,
  },
});
