import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { IconLinkContent } from '#/kit/buttons/IconLinkContent';
import { Touchable } from '#/kit/buttons/Touchable';
import { Label } from '#/kit/images/Label';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { TextKey } from '#/translations/table';

import { areSkillsActivatedSelector } from '../../selectors/switches';
import { detailsGenerator, skillsGenerator } from '../../selectors/training';
import { useTrainingData } from '../../selectors/useTrainingData';
import { SectionTitle } from '../SectionTitle';

function Labels({ names }: { names: string[] }) {
  return (
    <View style={styles.labels}>
      {names.map((name, index) => (
        <Label key={index} content={name} />
      ))}
    </View>
  );
}

/** Text content is styled here; anything else gets a wider column. */
function DetailsRow({
  titleKey,
  iconName,
  content,
}: {
  titleKey: TextKey;
  iconName: IconName;
  content: ReactNode;
}) {
  if (!content) return null;
  const isText = typeof content === 'string';
  return (
    <View style={styles.row}>
      <View style={isText ? styles.titleColumn : styles.labelsTitleColumn}>
        <IconLinkContent title={i18n.t(titleKey)} iconName={iconName} color={colors.baliHaiGrey} />
      </View>
      <View style={styles.content}>
        {isText ? <ThemedText useDefaultLineHeight>{content}</ThemedText> : content}
      </View>
    </View>
  );
}

export const CatalogDetailsSection = memo(function CatalogDetailsSection({
  trainingId,
}: {
  trainingId: number;
}) {
  const details = useTrainingData(detailsGenerator, trainingId);
  const [isOpen, setIsOpen] = useState(true);
  if (!details) return null;

  const keywords = details.keywords.map(({ name }) => name);
  return (
    <View>
      <Touchable
        aria-expanded={isOpen}
        hitSlop={0}
        onPress={() => setIsOpen(!isOpen)}
        style={styles.titleRow}
      >
        <SectionTitle title={i18n.t('training_details')} />
        <Icon
          name={isOpen ? 'arrow-up' : 'arrow-down'}
          size={device.isTablet ? 13 : 11}
          color={colors.baliHaiGrey}
        />
      </Touchable>
      {isOpen && appCustomization.modules.catalog.displayDetails && (
        <>
          <DetailsRow titleKey="training_company" iconName="temple" content={details.companyName} />
          <DetailsRow titleKey="language" iconName="language" content={details.languages} />
          <DetailsRow titleKey="designers" iconName="user" content={details.creators} />
        </>
      )}
      {isOpen && (
        <DetailsRow
          titleKey="keywords"
          iconName="key-2"
          content={keywords.length > 0 ? <Labels names={keywords} /> : i18n.t('no_keyword')}
        />
      )}
    </View>
  );
});

export const DevelopedSkills = memo(function DevelopedSkills({ trainingId }: { trainingId: number }) {
  const skills = useTrainingData(skillsGenerator, trainingId);
  const areSkillsActivated = useAppSelector(areSkillsActivatedSelector);
  if (!areSkillsActivated || skills.length === 0) return null;
  return (
    <View style={styles.skills}>
      <SectionTitle title={i18n.t('developed_skills')} />
      <Labels names={skills.map(({ title }) => title)} />
    </View>
  );
});

const styles = StyleSheet.create({
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    marginTop: -metrics.GRIDx2,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: metrics.GRIDx2,
    marginVertical: metrics.GRIDx1,
  },
  titleColumn: { width: device.isTablet ? 200 : 170, maxWidth: '55%' },
  // Level with the text of the first line of pills.
  labelsTitleColumn: { width: device.isTablet ? 150 : 120, marginTop: metrics.GRIDx2 },
  content: { flex: 1 },
  labels: { flexDirection: 'row', flexWrap: 'wrap' },
  skills: { gap: metrics.GRIDx1 },
});
