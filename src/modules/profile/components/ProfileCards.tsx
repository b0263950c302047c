import { Image, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { documentsSelector, objectivesSelector } from '#/core/profile/profileSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { type IllustrationName, illustrations } from '#/images/images';
import { Touchable } from '#/kit/buttons/Touchable';
import { Card } from '#/kit/cards/Card';
import { TextUtils } from '#/kit/text/TextUtils';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface CounterCardProps {
  title: string;
  illustration: IllustrationName;
  count: number;
  /** May contain bold runs. */
  text: string;
  onPress: () => void;
}

function CounterCard({ title, illustration, count, text, onPress }: CounterCardProps) {
  const { primary } = useColors();
  return (
    <Card title={title.toUpperCase()} containerStyle={commonStyles.card}>
      <Touchable onPress={onPress} style={styles.row}>
        <Image source={illustrations[illustration]} resizeMode="contain" style={styles.illustration} />
        <View style={styles.texts}>
          <ThemedText size="l" weight="bold" color={primary}>
            {count}
          </ThemedText>
          <ThemedText useDefaultLineHeight>{TextUtils.formatBoldText(text)}</ThemedText>
        </View>
        <Icon name={isRTLMode() ? 'arrow-left' : 'arrow-right'} size={metrics.GRIDx4} color={primary} />
      </Touchable>
    </Card>
  );
}

export function ProfileObjectivesCard() {
  const objectives = useAppSelector(objectivesSelector);
  if (!objectives || objectives.nbTotal <= 0) return null;
  const { nbNotStarted, nbOngoing, nbTotal } = objectives;
  const text =
    nbNotStarted > 0 && nbOngoing > 0
      ? i18n.t('ongoing_objectives_number', { count: nbOngoing, number: TextUtils.wrapTextInBold(nbOngoing) })
      : i18n.t('see_all_objectives');
  return (
    <CounterCard
      title={i18n.t('my_objectives')}
      illustration="objectives"
      count={nbOngoing || nbTotal}
      text={text}
      onPress={() => NavigationService.navigate('Objectives')}
    />
  );
}

export function ProfileLegalDocumentsCard() {
  const count = useAppSelector(documentsSelector)?.nbTotal ?? 0;
  if (count <= 0) return null;
  return (
    <CounterCard
      title={i18n.t('my_legal_documents')}
      illustration="legal-documents"
      count={count}
      text={i18n.t('legal_documents_counter', { count })}
      onPress={() => NavigationService.navigate('LegalDocuments')}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3, marginHorizontal: metrics.GRIDx5 },
  illustration: { width: metrics.GRIDx8 + 2, height: metrics.GRIDx8 + 2 },
  texts: { flex: 1 },
});
