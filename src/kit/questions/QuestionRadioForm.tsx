/*
 * Shows choices as a group of radio buttons in a centred box of limited width. It keeps no state:
 * a press reports the value through `onChange`, and the mark moves once the parent passes it back.
 */
import { StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import { ChoiceRow } from './ChoiceRow';
import { questionStyles } from './questionStyles';

type Value = string | number;

interface QuestionRadioFormProps {
  /**
   * Values serve as keys, so each may occur only once.
   */
  choices?: readonly { label: Value; value: Value }[];
  /**
   * Compared strictly, so "2" doesn't check a choice with the value 2.
   */
  selectedChoice?: Value;
  onChange: (value: Value) => void;
}

export function QuestionRadioForm({ choices = [], selectedChoice, onChange }: QuestionRadioFormProps) {
  // Avoids an empty box.
  if (choices.length === 0) return null;
  return (
    <View role="radiogroup" style={[questionStyles.box, styles.form]}>
      {choices.map(({ label, value }, index) => (
        <ChoiceRow
          key={value}
          role="radio"
          label={String(label)}
          isChecked={value === selectedChoice}
          index={index}
          count={choices.length}
          onPress={() => onChange(value)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { alignSelf: 'center', width: '100%', maxWidth: metrics.LOGIN_INPUT_WIDTH.maxWidth },
});
