/*
 * Shows the title of the home page with up to two controls, a badge on the left and a button to
 * the objectives on the right. Each depends on its own selector, so either can appear without the
 * other.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { Header } from '#/kit/headers/Header';
import { metrics } from '#/kit/theme/metrics';
import { isBexaActivatedSelector } from '#/modules/coach';
import { BexaBadge } from '#/modules/coach/ui';

import { shouldDisplayObjectivesSelector } from '../selectors';

export function HomeHeader() {
  const isBexaActivated = useAppSelector(isBexaActivatedSelector);
  const shouldDisplayObjectives = useAppSelector(shouldDisplayObjectivesSelector);
  // A control that is switched off passes false to the header instead of an element, so its slot
  // must accept that.
  return (
    <Header
      title={i18n.t('my_activity').toUpperCase()}
      headerLeft={
        isBexaActivated && (
          <View style={styles.control}>
            <BexaBadge />
          </View>
        )
      }
      headerRight={
        shouldDisplayObjectives && (
          <IconButton
            name="trophy-solid"
            size={18}
            color={colors.baliHaiGrey}
            accessibilityLabel={i18n.t('objectives')}
            onPress={() => NavigationService.navigate('Objectives')}
            style={styles.control}
          />
        )
      }
    />
  );
}

/**
 * Shared by both sides, so that the badge and the trophy keep the same distance from the edges.
 */
const styles = StyleSheet.create({
  control: { marginHorizontal: metrics.PAGE_PADDING },
});
