import { type CSSProperties, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';

import type { TabPagesProps } from './TabView.types';

const SETTLE_DELAY = 100;

/**
 * Horizontally swipeable pages using native scrolling, since only the browser can tell a swipe from scrolling
 * inside a page.
 */
export function TabPages({ index, position, swipeEnabled, onIndexChange, pages }: TabPagesProps) {
  const row = useRef<HTMLDivElement>(null);
  const settleTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const scrollToPage = (behavior: ScrollBehavior) => {
    const left = index * (row.current?.clientWidth ?? 0);
    row.current?.scrollTo({ left: isRTLMode() ? -left : left, behavior });
  };
  const followIndex = useEffectEvent(() => {
    // Otherwise a scroll that is still settling would undo a tap on a tab.
    clearTimeout(settleTimer.current);
    if (position.get() !== index) scrollToPage('smooth');
  });
  useEffect(() => followIndex(), [index]);

  const settle = useEffectEvent((place: number) => {
    const page = Math.round(place);
    const isAtRest = Math.abs(place - page) < 0.01;
    if (isAtRest) onIndexChange(page);
  });
  useEffect(() => {
    const { current } = row;
    const follow = () => {
      if (!current?.clientWidth) return;
      const place = Math.abs(current.scrollLeft) / current.clientWidth;
      position.set(place);
      clearTimeout(settleTimer.current);
      settleTimer.current = setTimeout(() => settle(place), SETTLE_DELAY);
    };
    current?.addEventListener('scroll', follow, { passive: true });
    return () => {
      clearTimeout(settleTimer.current);
      current?.removeEventListener('scroll', follow);
    };
  }, [position]);

  return (
    <View style={styles.frame} onLayout={() => scrollToPage('instant')}>
      <div ref={row} style={{ ...rowStyle, overflowX: swipeEnabled ? 'auto' : 'hidden' }}>
        {pages.map(({ key, content }, place) => (
          <div key={key} aria-hidden={place !== index} inert={place !== index} style={pageStyle}>
            {content}
          </div>
        ))}
      </div>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });

const rowStyle: CSSProperties = {
  display: 'flex',
  flex: '1 1 0',
  minHeight: 0,
  overflowY: 'hidden',
  overscrollBehaviorX: 'contain',
  scrollbarWidth: 'none',
  scrollSnapType: 'x mandatory',
};
const pageStyle: CSSProperties = {
  display: 'flex',
  flex: '0 0 100%',
  flexDirection: 'column',
  minWidth: 0,
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};
