import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { reportFailure } from '#/core/store/failures';
import { Button } from '#/kit/buttons/Button';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { SignaturePad } from '#/platform/signaturePad';
import type { SignaturePadHandle } from '#/platform/signaturePad/types';

interface AttendanceCardProps {
  title?: string;
  date: string;
  isLandscape: boolean;
  isSaving: boolean;
  /** Gets the signature as a PNG data URL. */
  onValidate: (signature: string) => void;
}

function useSignature(onValidate: AttendanceCardProps['onValidate']) {
  const pad = useRef<SignaturePadHandle>(null);
  const [hasDrawn, setHasDrawn] = useState(false);
  const [isExporting, setExporting] = useState(false);

  const remove = () => {
    setHasDrawn(false);
    pad.current?.clear();
  };
  const validate = () => {
    setExporting(true);
    pad.current
      ?.toPng()
      .then(base64 => onValidate(`data:image/png;base64,${base64}`))
      .catch(error => reportFailure('Failed to export the signature', error))
      .finally(() => setExporting(false));
  };
  return { pad, isReady: hasDrawn && !isExporting, onDraw: () => setHasDrawn(true), remove, validate };
}

export function AttendanceCard({ title, date, isLandscape, isSaving, onValidate }: AttendanceCardProps) {
  const { pad, isReady, onDraw, remove, validate } = useSignature(onValidate);
  const instruction = i18n.t('sign_directly_in_the_box');
  const button = { disabled: !isReady || isSaving, isCompact: true, style: !isLandscape && styles.fill };

  const heading = (
    <View style={styles.section}>
      <ThemedText role="heading" size="m" weight="bold">
        {title}
      </ThemedText>
      <ThemedText color={colors.ravenGrey}>{date}</ThemedText>
    </View>
  );
  const box = (
    <View style={[styles.section, styles.padSection, isLandscape ? styles.sideLine : styles.topLine]}>
      {!isLandscape && <ThemedText color={colors.ravenGrey}>{instruction}</ThemedText>}
      <View style={styles.box}>
        <SignaturePad ref={pad} color={colors.black} accessibilityLabel={instruction} onDraw={onDraw} />
      </View>
    </View>
  );
  const footer = (
    <View style={[styles.section, styles.topLine, styles.footer, !isLandscape && styles.row]}>
      <Button {...button} text={i18n.t('remove')} type="wire" onPress={remove} />
      <Button {...button} text={i18n.t('validate')} onPress={validate} />
    </View>
  );

  return isLandscape ? (
    <View style={[commonStyles.card, styles.fill, styles.row]}>
      <View style={styles.fill}>
        <ScrollView>{heading}</ScrollView>
        {footer}
      </View>
      {box}
    </View>
  ) : (
    <View style={[commonStyles.card, styles.fill]}>
      {heading}
      {box}
      {footer}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  section: { gap: metrics.GRIDx1, padding: metrics.CARD_PADDING, borderColor: colors.catskillWhite },
  topLine: { borderTopWidth: 1 },
  sideLine: { borderStartWidth: 1 },
  padSection: { flex: 2, gap: metrics.GRIDx2 },
  box: {
    flex: 1,
    borderWidth: 1,
    borderColor: colors.baliHaiGrey,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
    overflow: 'hidden',
  },
  footer: { gap: metrics.GRIDx2 },
});
