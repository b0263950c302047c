import { Image, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import type { ModuleReference } from '#/core/navigation/routes';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Touchable } from '#/kit/buttons/Touchable';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { List } from '#/kit/lists/List';
import { TextUtils } from '#/kit/text/TextUtils';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { useFontStyles } from '#/kit/theme/fonts';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

const ILLUSTRATION_SIZE = device.isTablet ? 48 : 32;

function ModuleCard({ moduleTitle, trainingTitle, trainingId }: ModuleReference) {
  const { primary } = useColors();
  const { bold } = useFontStyles();
  const text = i18n.t('module_for_training', {
    moduleTitle: TextUtils.wrapTextInStyle(moduleTitle),
    trainingTitle,
  });
  return (
    <Touchable
      onPress={() => NavigationService.navigate('Training', { trainingId, title: trainingTitle })}
      style={[commonStyles.card, commonStyles.column, styles.card]}
    >
      <Image source={illustrations['module-online']} resizeMode="contain" style={styles.illustration} />
      <ThemedText style={styles.text}>
        {TextUtils.formatStyleText(text, [bold, { color: primary }])}
      </ThemedText>
    </Touchable>
  );
}

const renderCard = ({ item }: { item: ModuleReference }) => <ModuleCard {...item} />;
const getKey = ({ moduleId }: ModuleReference) => String(moduleId);

/** The modules that a push notification announced as newly opened. */
export function ModulesScreen({ route }: ScreenProps<'Modules'>) {
  const isConnected = useAppSelector(isConnectedSelector);
  return (
    <View style={commonStyles.greyScreen}>
      <List
        data={route.params?.modules ?? []}
        renderItem={renderCard}
        keyExtractor={getKey}
        ListEmptyComponent={<EmptyContent iconName="book" text={i18n.t('no_module')} />}
        paddingHorizontal={metrics.PAGE_PADDING}
        paddingVertical={metrics.PAGE_PADDING}
        withBottomSpace={isConnected}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.CARD_PADDING,
    marginBottom: metrics.GRIDx3,
    padding: metrics.CARD_PADDING,
  },
  illustration: { width: ILLUSTRATION_SIZE, height: ILLUSTRATION_SIZE },
  text: { flex: 1, lineHeight: device.isTablet ? 24 : 21 },
});
