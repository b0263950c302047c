import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { Loader } from '#/kit/feedback/Loader';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';

interface PageFooterProps {
  /** Set once the last page has loaded. */
  loadedAllText?: string;
  isLoading: boolean;
  canLoadMore: boolean;
  onLoadMore: () => void;
}

/** A list footer that shows whether more items are coming. */
export function PageFooter({ loadedAllText, isLoading, canLoadMore, onLoadMore }: PageFooterProps) {
  const { primary } = useColors();
  return (
    <View style={styles.footer}>
      {loadedAllText && (
        <ThemedText size="s" align="center" color={colors.heatherGrey} useDefaultLineHeight>
          {loadedAllText}
        </ThemedText>
      )}
      {isLoading && <Loader />}
      {!isLoading && canLoadMore && (
        <Touchable onPress={onLoadMore}>
          <ThemedText weight="bold" align="center" color={primary} useDefaultLineHeight>
            {`+ ${i18n.t('load_more').toUpperCase()}`}
          </ThemedText>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', height: 40 },
});
