import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';

import { textRuns } from './textRuns';
import { ThemedText } from './ThemedText';

interface LabelledValueProps {
  label: string;
  value?: string;
  numberOfLines?: number;
}

/** "Label: value" with the label in grey. Renders nothing without a value. */
export function LabelledValue({ label, value, numberOfLines }: LabelledValueProps) {
  if (!value) return null;
  const line = i18n.t('colon', { before: label, after: textRuns.wrapTextInColor(value) });
  return (
    <ThemedText numberOfLines={numberOfLines} useDefaultLineHeight>
      {textRuns.formatColorText(line, colors.text, colors.baliHaiGrey)}
    </ThemedText>
  );
}
