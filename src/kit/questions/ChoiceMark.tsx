import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Pop } from '#/kit/feedback/Pop';
import { Icon } from '#/kit/theme/Icon';

interface ChoiceMarkProps {
  role: 'radio' | 'checkbox';
  isChecked: boolean;
  color?: string;
  ringColor?: string;
}

const SIZE = 20;
const DOT_SIZE = 14;

export function ChoiceMark({
  role,
  isChecked,
  color = colors.text,
  ringColor = isChecked ? color : colors.heatherGrey,
}: ChoiceMarkProps) {
  const isRadio = role === 'radio';
  return (
    <View style={[styles.ring, isRadio && styles.round, { borderColor: ringColor }]}>
      {isChecked && (
        <Pop style={[isRadio ? styles.dot : styles.fill, { backgroundColor: color }]}>
          {!isRadio && <Icon name="done" size={11} color={colors.white} />}
        </Pop>
      )}
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  ring: { ...centred, width: SIZE, height: SIZE, borderWidth: 1.5, borderRadius: 5 },
  round: { borderRadius: SIZE / 2 },
  dot: { width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  fill: { ...centred, width: SIZE, height: SIZE, borderRadius: 5 },
});
