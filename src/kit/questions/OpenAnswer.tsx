import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { TextArea } from '#/kit/forms/TextArea';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { useQuestionCard } from './QuestionCard';
import { OPTION_RADIUS, questionStyles } from './questionStyles';

interface OpenAnswerFieldProps {
  /** Only read on mount: the stored text is trimmed, so following it would swallow typed spaces. */
  initialText: string;
  isReadOnly?: boolean;
  /** Receives the trimmed text. */
  onChange: (text: string) => void;
}

export function OpenAnswerField({ initialText, isReadOnly, onChange }: OpenAnswerFieldProps) {
  const { inputRef } = useQuestionCard();
  const [text, setText] = useState(initialText);
  const change = (typed: string) => {
    setText(typed);
    onChange(typed.trim());
  };
  return (
    <TextArea
      ref={inputRef}
      accessibilityLabel={i18n.t('oquestion_instructions')}
      value={text}
      editable={!isReadOnly}
      onChangeText={change}
      style={styles.field}
    />
  );
}

/** The learner's submitted answer, as plain text. */
export const OpenAnswerText = ({ text }: { text: string }) => (
  <View style={styles.answer}>
    <ThemedText selectable style={questionStyles.paragraph}>
      {text}
    </ThemedText>
  </View>
);

const styles = StyleSheet.create({
  field: { borderRadius: OPTION_RADIUS, borderColor: colors.catskillWhite },
  answer: { padding: metrics.CARD_PADDING, borderRadius: OPTION_RADIUS, backgroundColor: colors.polarGrey },
});
