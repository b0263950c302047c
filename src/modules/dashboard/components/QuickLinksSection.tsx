/*
 * Shows the quick links from the store in a collapsible box under a heading in the theme's primary
 * color. Pressing a link opens its address in the app's web view, with the link's name as the
 * title.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { Collapsible } from '#/kit/lists/Collapsible';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { QUICK_LINKS_TITLE } from '../quickLinks';
import { getValidQuickLinksSelector } from '../selectors';

export function QuickLinksSection() {
  // The selector decides which links are shown. The rows below use name and address without
  // further checks.
  const links = useAppSelector(getValidQuickLinksSelector);
  const { primary } = useColors();
  // Rows are keyed by position because two links may share a name or an address, and they hold no
  // state that a reorder could mix up. Rows touch each other, so a hit area beyond their bounds
  // would overlap the neighbor. The arrow is mirrored to point forward in right-to-left languages.
  return (
    <Collapsible
      heading={
        <ThemedText size="m" weight="medium" color={colors.white}>
          {QUICK_LINKS_TITLE}
        </ThemedText>
      }
      collapsedIcon="arrow-up"
      iconColor={colors.white}
      animateOnToggle
      titleContainerStyle={[styles.heading, { backgroundColor: primary }]}
    >
      <View style={styles.box}>
        {links.map(({ name, url }, index) => (
          <Touchable
            key={index}
            hitSlop={0}
            onPress={() => NavigationService.navigate('WebView', { uri: url, title: name })}
            style={[styles.link, index > 0 && styles.divider]}
          >
            <ThemedText style={styles.name}>{name}</ThemedText>
            <Icon
              name="arrow-right"
              color={colors.baliHaiGrey}
              style={isRTLMode() && commonStyles.mirrored}
            />
          </Touchable>
        ))}
      </View>
    </Collapsible>
  );
}

/**
 * The box draws the outer border, and each row but the first adds a line on top: three links get
 * two lines.
 */
const styles = StyleSheet.create({
  heading: { padding: metrics.CARD_PADDING, borderRadius: metrics.BORDER_RADIUS },
  box: {
    marginTop: metrics.GRIDx1,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
  },
  link: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, padding: metrics.CARD_PADDING },
  divider: { borderTopWidth: 1, borderColor: colors.divider },
  name: { flex: 1 },
});
