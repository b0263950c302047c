import { memo, type Ref } from 'react';
import {
  type FlatList,
  type FlatListProps,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';

import { getBottomSpace, getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { CLOSE_KEYBOARD_ON_DRAG, renderScrollView, ScrollView } from './ScrollView';
import { SystemFlatList } from './SystemFlatList';

export interface ListProps<Item> extends Omit<FlatListProps<Item>, 'data' | 'contentContainerStyle'> {
  data?: ArrayLike<Item> | null;
  paddingHorizontal?: number;
  paddingVertical?: number;
  /** Adds bottom padding for the safe area. */
  withBottomSpace?: boolean;
  moreSpace?: number;
  listRef?: Ref<FlatList<Item>>;
  useSafeAreaViewInLandscape?: boolean;
  /** Use inside a gesture-driven container. */
  useGestureHandler?: boolean;
}

const renderGestureScrollView = (props: ScrollViewProps) => (
  <ScrollView {...props} Component={GestureScrollView} />
);

function BaseList<Item>({
  data,
  paddingHorizontal = 0,
  paddingVertical = 0,
  withBottomSpace = false,
  moreSpace = 0,
  listRef,
  useSafeAreaViewInLandscape = true,
  useGestureHandler = false,
  ...props
}: ListProps<Item>) {
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const contentStyle: ViewStyle = {
    paddingHorizontal,
    paddingVertical,
    ...(withBottomSpace && { paddingBottom: paddingVertical + getBottomSpace() + moreSpace }),
    // Centre the empty state.
    ...(!data?.length && { flexGrow: 1 }),
  };
  return (
    <View
      style={[
        styles.container,
        isLandscape && useSafeAreaViewInLandscape && { marginHorizontal: getHorizontalSpace() },
      ]}
    >
      <SystemFlatList
        showsHorizontalScrollIndicator={false}
        // Inverted lists are talks, which are read while writing.
        keyboardDismissMode={props.inverted || props.horizontal ? 'none' : CLOSE_KEYBOARD_ON_DRAG}
        // A tap on an iPhone's status bar would take a reader of old messages back to the newest.
        scrollsToTop={!props.inverted && !props.horizontal}
        renderScrollComponent={useGestureHandler ? renderGestureScrollView : renderScrollView}
        {...props}
        ref={listRef}
        data={data}
        contentContainerStyle={contentStyle}
      />
    </View>
  );
}

// `memo` drops the generic item type.
export const List = memo(BaseList) as typeof BaseList;

const styles = StyleSheet.create({
  container: { flex: 1 },
});
