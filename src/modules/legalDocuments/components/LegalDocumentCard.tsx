import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch } from '#/core/store/hooks';
import { LinkButton } from '#/kit/buttons/LinkButton';
import { LabelledValue } from '#/kit/text/LabelledValue';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { downloadLegalDocument } from '../actions';
import type { LegalDocumentRow } from '../selectors';

export const LegalDocumentCard = memo(function LegalDocumentCard({
  id,
  type,
  sendingDate,
  trainingTitle,
  trainingPathTitle,
}: LegalDocumentRow) {
  const dispatch = useAppDispatch();
  return (
    <View role="group" aria-label={type} style={styles.card}>
      <ThemedText weight="bold" size="m" useDefaultLineHeight>
        {type}
      </ThemedText>
      <LabelledValue label={i18n.t('sending_date')} value={sendingDate} numberOfLines={3} />
      <LabelledValue label={i18n.t('training')} value={trainingTitle} numberOfLines={3} />
      <LabelledValue label={i18n.t('training_path')} value={trainingPathTitle} numberOfLines={3} />
      <View style={styles.action}>
        <LinkButton
          iconName="download"
          title={i18n.t('download')}
          onPress={() => dispatch(downloadLegalDocument(id))}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    ...commonStyles.card,
    ...commonStyles.column,
    gap: metrics.GRIDx1,
    padding: metrics.CARD_PADDING,
    marginBottom: metrics.GRIDx3,
  },
  action: { alignSelf: 'flex-end', marginTop: metrics.GRIDx1 },
});
