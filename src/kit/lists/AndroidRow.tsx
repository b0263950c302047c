import { type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

/**
 * A horizontal scroll view that follows the end of its content. Android keeps the position of a row that has lost cards,
 * even if nothing is left there.
 */
export function AndroidRow({
  ref,
  onLayout,
  onScroll,
  onContentSizeChange,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const row = useRef<ScrollView>(null);
  const rowWidth = useRef(0);
  const position = useRef(0);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => row.current, []);

  return (
    <ScrollView
      {...props}
      ref={row}
      onLayout={event => {
        rowWidth.current = event.nativeEvent.layout.width;
        onLayout?.(event);
      }}
      onScroll={event => {
        position.current = event.nativeEvent.contentOffset.x;
        onScroll?.(event);
      }}
      onContentSizeChange={(width, height) => {
        const end = Math.max(0, width - rowWidth.current);
        if (position.current > end) row.current?.scrollTo({ x: end, animated: false });
        onContentSizeChange?.(width, height);
      }}
    />
  );
}
