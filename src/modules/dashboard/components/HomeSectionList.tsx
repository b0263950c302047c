import { useDeferredValue } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ListCard } from '#/kit/cards/ListCard';
import { ScrollView } from '#/kit/lists/ScrollView';
import { HeadingText } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';

import { ITEMS_PER_PAGE } from '../constants';
import type { ListCardItem } from '../selectors';

export interface SectionProps {
  /** In landscape, keeps the start of the row clear of the device's side inset. */
  useSafeAreaInList: boolean;
}

interface HomeSectionListProps extends SectionProps {
  title: string;
  items: ListCardItem[];
  onPressItem: (item: ListCardItem) => void;
  onPressSeeMore: () => void;
  /** Some cards are higher than others. One that is rendered later would push down the rows below. */
  hasUnevenCards?: boolean;
}

export function HomeSectionList({
  title,
  items,
  onPressItem,
  onPressSeeMore,
  useSafeAreaInList,
  hasUnevenCards = false,
}: HomeSectionListProps) {
  const inset = useSideInset();
  const { width } = useWindowDimensions();
  // On a narrow phone a full-width card would hide that the row scrolls.
  const cardStyle = { maxWidth: width - 2 * metrics.PAGE_PADDING };
  // Home appears sooner if the cards past the edge of the screen, each at least 300 wide, are rendered afterwards.
  const cardLimit = useDeferredValue(Infinity, hasUnevenCards ? Infinity : Math.ceil(width / 300));
  if (items.length === 0) return null;

  const shouldSeeMore = items.length >= ITEMS_PER_PAGE;
  const padding = {
    paddingStart: metrics.PAGE_PADDING + (useSafeAreaInList ? inset : 0),
    paddingEnd: metrics.PAGE_PADDING + inset,
  };
  return (
    <View style={styles.section}>
      <View style={[styles.head, padding]}>
        <HeadingText
          type="title1"
          role="heading"
          color={colors.slateGrey}
          numberOfLines={1}
          style={styles.title}
        >
          {title.toUpperCase()}
        </HeadingText>
        {shouldSeeMore && (
          <Touchable
            accessibilityLabel={`${i18n.t('see_more')}: ${title}`}
            onPress={onPressSeeMore}
            style={styles.more}
          >
            <HeadingText type="more">{i18n.t('see_more').toUpperCase()}</HeadingText>
          </Touchable>
        )}
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, padding]}
      >
        {items.slice(0, cardLimit).map(item => (
          <ListCard
            key={item.id}
            title={item.title}
            subtitle={item.subtitle}
            imageUri={item.imageUri}
            data={item.data}
            disabled={item.disabled}
            onPress={() => onPressItem(item)}
            containerStyle={cardStyle}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  // The row's padding, which leaves room for shadows, makes up the rest of the spacing.
  section: { marginBottom: metrics.GRIDx3 },
  head: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3 },
  title: { flex: 1 },
  more: { paddingVertical: metrics.GRIDx2, marginVertical: -metrics.GRIDx2 },
  row: { gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx2 },
});
