import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { redirectUserToPerimeter } from '../actions';
import { getObjectiveDetailPerimeterLoadingFlagKey } from '../constants';
import type { PerimeterEntry } from '../details';

const IMAGE_SIZE = device.isTablet ? 48 : 36;

export function PerimeterItem({ targetId, type, title, imageUrl, completed }: PerimeterEntry) {
  const dispatch = useAppDispatch();
  const isLoading = useFlag(getObjectiveDetailPerimeterLoadingFlagKey(targetId, type));
  // These images are not cached, so offline they fail to load.
  const [isImageMissing, setIsImageMissing] = useState(false);
  const showPlaceholder = useCallback(() => setIsImageMissing(true), []);

  const content = (
    <View style={styles.row}>
      <ImageWithPlaceholder
        source={imageUrl && !isImageMissing ? { uri: imageUrl } : null}
        onError={showPlaceholder}
        width={IMAGE_SIZE}
        height={IMAGE_SIZE}
        borderRadius={metrics.BORDER_RADIUS}
        placeholderIconName="school"
      />
      <View style={styles.texts}>
        <ThemedText weight="bold" numberOfLines={2} useDefaultLineHeight>
          {title}
        </ThemedText>
        <ThemedText size="s" color={colors.ravenGrey} numberOfLines={1} useDefaultLineHeight>
          {i18n.t(type)}
        </ThemedText>
      </View>
      {completed && (
        <Icon
          name="done"
          size={metrics.GRIDx4}
          color={colors.green}
          accessibilityLabel={i18n.t('completed')}
        />
      )}
      <OverlayLoader show={isLoading} />
    </View>
  );
  if (type === 'objective') return content;
  return (
    <Touchable disabled={isLoading} onPress={() => dispatch(redirectUserToPerimeter(targetId, type, title))}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    padding: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  texts: { flex: 1 },
});
