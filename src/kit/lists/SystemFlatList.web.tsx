import type { CSSProperties, Ref } from 'react';
import {
  type CellRendererProps,
  FlatList,
  type FlatListProps,
  type LayoutChangeEvent,
  type ListRenderItem,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';

/** Browsers report negative scroll offsets in RTL; lists expect positive ones. */
function RightToLeftScrollView({ ref, onScroll, ...props }: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const attach = (view: ScrollView | null) => {
    if (view) {
      const scrollTo = view.scrollTo.bind(view);
      view.scrollTo = place => scrollTo(typeof place === 'object' ? { ...place, x: -(place.x ?? 0) } : place);
    }
    if (typeof ref === 'function') ref(view);
  };
  return (
    <ScrollView
      {...props}
      ref={attach}
      onScroll={event => {
        const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
        const nativeEvent = {
          ...event.nativeEvent,
          contentOffset: { x: -contentOffset.x, y: contentOffset.y },
          contentSize,
          layoutMeasurement,
        };
        onScroll?.({ ...event, nativeEvent });
      }}
    />
  );
}

/** Reports its offset from the row's right edge. */
function RightToLeftCell<Item>({ onLayout, ...props }: CellRendererProps<Item>) {
  const measure = (event: LayoutChangeEvent) => {
    const { nativeEvent } = event;
    const { layout } = nativeEvent;
    if ('target' in nativeEvent && nativeEvent.target instanceof HTMLElement) {
      const rowWidth = nativeEvent.target.parentElement?.clientWidth ?? 0;
      layout.x = rowWidth - layout.x - layout.width;
    }
    onLayout?.(event);
  };
  return <View {...props} onLayout={measure} />;
}

const rightToLeftProps = {
  CellRendererComponent: RightToLeftCell,
  renderScrollComponent: (props: ScrollViewProps) => <RightToLeftScrollView {...props} />,
};

/** Adds snapping and RTL support to horizontal lists, which react-native-web lacks. */
export function SystemFlatList<Item>({
  renderItem,
  style,
  ...props
}: FlatListProps<Item> & { ref?: Ref<FlatList<Item>> }) {
  const isSnapping = Boolean(props.horizontal && props.snapToInterval);
  const renderSnappingItem: ListRenderItem<Item> = info => (
    <div style={snappingItemStyle}>{renderItem?.(info)}</div>
  );
  return (
    <FlatList
      {...props}
      {...(props.horizontal && isRTLMode() && rightToLeftProps)}
      ListFooterComponentStyle={[footerStyle, props.ListFooterComponentStyle]}
      renderItem={isSnapping ? renderSnappingItem : renderItem}
      style={[style, isSnapping && getSnappingRowStyle(props.contentContainerStyle)]}
    />
  );
}

/** As on devices, a snapped item keeps the distance from the edge that the first one has. */
const getSnappingRowStyle = (contentStyle: ScrollViewProps['contentContainerStyle']) => ({
  flexGrow: 1,
  scrollSnapType: 'x mandatory',
  scrollPaddingInline: StyleSheet.flatten(contentStyle)?.paddingHorizontal,
});

/** If the browser anchored its scroll position to the footer, the list would skip every page that is added. */
const footerStyle = { flexGrow: 0, overflowAnchor: 'none' };

const snappingItemStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};
