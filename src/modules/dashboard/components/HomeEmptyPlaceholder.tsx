/*
 * Fills the home page when there is nothing to list. The store decides the text and whether a
 * button leads to the catalog, while device and orientation decide whether the illustration fits.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';
import { EmptyHomeIllustration } from '#/images/EmptyHomeIllustration';
import { Button } from '#/kit/buttons/Button';
import { ThemedText } from '#/kit/text/ThemedText';
import { isCatalogActivatedSelector } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { trainingStatisticsSelector } from '../selectors';

export function HomeEmptyPlaceholder() {
  const hasAccessToCatalog = useAppSelector(isCatalogActivatedSelector);
  const trainingCounts = useAppSelector(trainingStatisticsSelector);
  // One count above zero is enough: 0, 0 and 2 select the text for a learner who has had
  // trainings, while all zeros select the general placeholder.
  const hasHadTrainings = Object.values(trainingCounts).some(Boolean);
  // Phones in landscape have little height, so they drop the illustration. Tablets keep it either
  // way.
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  return (
    <View style={styles.placeholder}>
      {(device.isTablet || !isLandscape) && (
        <View style={styles.illustration}>
          <EmptyHomeIllustration />
        </View>
      )}
      <ThemedText size="m" align="center" color={colors.slateGrey} useDefaultLineHeight style={styles.text}>
        {i18n.t(hasHadTrainings ? 'no_trainings' : 'dashboard.placeholder_empty')}
      </ThemedText>
      {hasAccessToCatalog && (
        <Button
          text={i18n.t('dashboard.access_catalog_button')}
          onPress={() => NavigationService.navigate('CatalogStack')}
        />
      )}
    </View>
  );
}

/**
 * Growing instead of a fixed height lets the placeholder fill a tall screen and still extend
 * beyond a short one. The text has its own maximum width to keep its lines short on tablets.
 */
const styles = StyleSheet.create({
  placeholder: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx4,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingBottom: metrics.PAGE_PADDING,
  },
  // Smaller on short screens, so that the text and the button stay in view.
  illustration: {
    flexGrow: 1,
    height: 60,
    ...(device.isTablet ? { width: 375, maxHeight: 270 } : { width: 250, maxHeight: 180 }),
  },
  text: { maxWidth: 56 * metrics.GRIDx1 },
});
