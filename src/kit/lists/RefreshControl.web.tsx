import { type ReactNode, type TouchEvent, useEffect, useRef, useState, type WheelEvent } from 'react';
import { type RefreshControlProps, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface BrowserRefreshControlProps extends RefreshControlProps {
  /** The scroll view, which passes itself and its style to its refresh control. */
  children?: ReactNode;
}

const BUTTON_SIZE = 40;
const SHOWN_OFFSET = 12;
const HIDDEN_OFFSET = -BUTTON_SIZE - SHOWN_OFFSET;
/** The pull distance that triggers a refresh on release. */
const PULL_DISTANCE = BUTTON_SIZE + 2 * SHOWN_OFFSET;
const SHOWN_DURATION = 3000;

/**
 * Browsers have no in-page pull to refresh. Pulling at the top of the list reveals a button, as do the wheel
 * and keyboard focus.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  style,
  children,
}: BrowserRefreshControlProps) {
  const { primary } = useColors();
  const scrollArea = useRef<HTMLDivElement>(null);
  const pullStart = useRef<number>(undefined);
  const [pulled, setPulled] = useState(0);
  const [isShown, setShown] = useState(false);
  const [isFocused, setFocused] = useState(false);

  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setShown(false), SHOWN_DURATION);
    return () => clearTimeout(timer);
  }, [isShown]);

  // An inverted list starts at its bottom. Its scroll view is flipped already and must not be flipped back here.
  const { transform, ...containerStyle } = StyleSheet.flatten(style) ?? {};
  // Every scroll view has some transform.
  const isInverted = String(transform).includes('scaleY(-1)');
  const direction = isInverted ? -1 : 1;

  const isAtTop = () => (scrollArea.current?.firstElementChild?.scrollTop ?? 0) <= 0;

  const startPull = ({ touches }: TouchEvent) => {
    pullStart.current = enabled && !refreshing && isAtTop() ? touches[0]?.clientY : undefined;
  };
  const pull = ({ touches }: TouchEvent) => {
    const touch = touches[0];
    if (pullStart.current === undefined || !touch) return;
    const distance = isAtTop() ? (direction * (touch.clientY - pullStart.current)) / 2 : 0;
    setPulled(Math.min(Math.max(distance, 0), PULL_DISTANCE));
  };
  const endPull = () => {
    if (pulled === PULL_DISTANCE) onRefresh?.();
    setPulled(0);
  };
  const turnWheel = ({ deltaY }: WheelEvent) => {
    if (deltaY !== 0) setShown(direction * deltaY < 0 && isAtTop());
  };

  const isOut = refreshing || isShown || isFocused;
  const offset = isOut ? SHOWN_OFFSET : HIDDEN_OFFSET + pulled;
  return (
    <View style={[containerStyle, styles.container]}>
      {enabled && (
        <div
          style={{
            ...placeStyle,
            [isInverted ? 'bottom' : 'top']: 0,
            transform: `translateY(${direction * offset}px)`,
          }}
        >
          <Touchable
            accessibilityLabel={i18n.t(refreshing ? 'loading' : 'retry')}
            aria-busy={refreshing}
            onPress={() => !refreshing && onRefresh?.()}
            onFocus={() => setFocused(Boolean(document.activeElement?.matches(':focus-visible')))}
            onBlur={() => setFocused(false)}
            style={styles.button}
          >
            {refreshing ? <ThemedSpinner size="small" /> : <Icon name="sync" size={20} color={primary} />}
          </Touchable>
        </div>
      )}
      <div
        ref={scrollArea}
        style={scrollAreaStyle}
        onTouchStart={startPull}
        onTouchMove={pull}
        onTouchEnd={endPull}
        onTouchCancel={endPull}
        onWheel={turnWheel}
      >
        {children}
      </div>
    </View>
  );
}

const placeStyle = {
  position: 'absolute',
  insetInline: 0,
  zIndex: 1,
  display: 'flex',
  justifyContent: 'center',
  pointerEvents: 'none',
  transition: 'transform 200ms',
} as const;

/** Listens to scroll events without affecting layout. */
const scrollAreaStyle = { display: 'contents' };

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
    backgroundColor: colors.white,
    pointerEvents: 'auto',
    ...metrics.getElevation(),
  },
});
