import { memo, useCallback, useState } from 'react';
import { type ListRenderItem, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { CatalogStackParams } from '#/core/navigation/routes';
import { Analytics } from '#/core/services/Analytics';
import { useAppSelector } from '#/core/store/hooks';
import type { RootState } from '#/core/store/state';
import { Touchable } from '#/kit/buttons/Touchable';
import { List } from '#/kit/lists/List';
import { HeadingText } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { TextKey } from '#/translations/table';

import type { HomeSectionKey } from '../../constants';
import { type CatalogTrainingRow, createCatalogSelector } from '../../selectors/lists';
import { CatalogTrainingCard, type LongPressHandler } from './CatalogTrainingCard';
import { CARD_GAP, keyOfRow, LIST_PADDING } from './listLayout';

export interface HomeSection {
  listKey: HomeSectionKey;
  titleKey: TextKey;
  catalogSection: CatalogStackParams['TrainingsList']['catalogSection'];
  isActivatedSelector: (state: RootState) => boolean;
}

export function ListHeading({ title, onSeeMore }: { title: string; onSeeMore?: () => void }) {
  return (
    <View style={styles.heading}>
      <HeadingText
        type="title1"
        role="heading"
        color={colors.slateGrey}
        numberOfLines={2}
        style={styles.title}
      >
        {title.toUpperCase()}
      </HeadingText>
      {onSeeMore && (
        <Touchable
          accessibilityLabel={`${i18n.t('see_more')}, ${title}`}
          onPress={onSeeMore}
          style={styles.link}
        >
          <HeadingText type="more">{i18n.t('see_more').toUpperCase()}</HeadingText>
        </Touchable>
      )}
    </View>
  );
}

export const CatalogSection = memo(function CatalogSection({
  listKey,
  titleKey,
  catalogSection,
  isActivatedSelector,
  onLongPress,
}: HomeSection & { onLongPress: LongPressHandler }) {
  const [rowsSelector] = useState(() => createCatalogSelector(listKey));
  const rows = useAppSelector(rowsSelector);
  const isActivated = useAppSelector(isActivatedSelector);
  const renderCard: ListRenderItem<CatalogTrainingRow> = useCallback(
    ({ item }) => <CatalogTrainingCard {...item} onLongPress={onLongPress} containerStyle={styles.card} />,
    [onLongPress],
  );
  if (!isActivated || rows.length === 0) return null;

  const title = i18n.t(titleKey);
  const seeMore = () => {
    Analytics.logEvent('Catalog_See_All_Trainings_Button_Clicked', { title });
    NavigationService.navigate('TrainingsList', { title, catalogSection });
  };
  return (
    <View role="group" aria-label={title}>
      <ListHeading title={title} onSeeMore={seeMore} />
      <View style={styles.cards}>
        <List
          horizontal
          data={rows}
          keyExtractor={keyOfRow}
          renderItem={renderCard}
          initialNumToRender={4}
          keyboardShouldPersistTaps="handled"
          paddingHorizontal={LIST_PADDING}
          useSafeAreaViewInLandscape={false}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3, minHeight: 44 },
  title: { flex: 1 },
  link: { alignSelf: 'stretch', justifyContent: 'center' },
  // The row scrolls from edge to edge of the screen.
  cards: { marginHorizontal: -metrics.PAGE_PADDING },
  card: {
    flexGrow: 1,
    width: device.isTablet ? 320 : 270,
    marginHorizontal: CARD_GAP / 2,
    marginBottom: metrics.GRIDx2,
  },
});
