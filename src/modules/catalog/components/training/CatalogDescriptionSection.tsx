import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { LinkService } from '#/core/services/LinkService';
import { useAppDispatch } from '#/core/store/hooks';
import { IconLink } from '#/kit/buttons/IconLink';
import { Touchable } from '#/kit/buttons/Touchable';
import { HTMLView } from '#/kit/html/HTMLView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { TextKey } from '#/translations/table';

import { showTrainingProgram } from '../../actions';
import { descriptionGenerator } from '../../selectors/training';
import { useTrainingData } from '../../selectors/useTrainingData';
import { SectionTitle } from '../SectionTitle';

function UrlLink({ titleKey, iconName, url }: { titleKey: TextKey; iconName: IconName; url?: string }) {
  if (!url) return null;
  return (
    <IconLink
      title={i18n.t(titleKey)}
      iconName={iconName}
      onPress={() => LinkService.openUrl(url)}
      containerStyle={styles.link}
    />
  );
}

export const CatalogDescriptionSection = memo(function CatalogDescriptionSection({
  trainingId,
}: {
  trainingId: number;
}) {
  const dispatch = useAppDispatch();
  const description = useTrainingData(descriptionGenerator, trainingId);
  if (!description) return null;

  const { hasDescription, canDownloadTrainingProgram } = description;
  return (
    <View>
      <Touchable
        disabled={!hasDescription}
        onPress={() => NavigationService.navigate('CatalogDescription', { trainingId })}
        style={styles.block}
      >
        <View style={styles.titleRow}>
          <SectionTitle title={i18n.t('description')} />
          {hasDescription && (
            <Icon
              name="arrow-right"
              size={device.isTablet ? 19 : 17}
              color={colors.baliHaiGrey}
              style={isRTLMode() && commonStyles.mirrored}
            />
          )}
        </View>
        <HTMLView html={description.shortDescription} />
      </Touchable>
      {canDownloadTrainingProgram && appCustomization.modules.catalog.displayDownloadTrainingProgramButton ? (
        <IconLink
          title={i18n.t('training_program')}
          iconName="download-2"
          onPress={() => dispatch(showTrainingProgram(trainingId))}
          containerStyle={styles.link}
        />
      ) : null}
      <UrlLink titleKey="more_on_the_training" iconName="globe-europe" url={description.externalUrl} />
      <UrlLink titleKey="presentation" iconName="document" url={description.presentation} />
      <UrlLink titleKey="rules" iconName="document" url={description.rules} />
    </View>
  );
});

const styles = StyleSheet.create({
  block: { gap: metrics.GRIDx2, marginBottom: metrics.GRIDx1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  link: { minHeight: 44, justifyContent: 'center' },
});
