import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { joinNames } from '#/kit/accessibility/joinNames';
import { Touchable } from '#/kit/buttons/Touchable';
import { StatusBadge } from '#/kit/feedback/StatusBadge';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

export type ResultsFigure = { iconName: IconName; title: string; text: string | number };

type CorrectedQuestion = { questionId: number; isAnswerRight?: boolean | null };

interface ResultsCardProps {
  data: readonly ResultsFigure[];
  /** The questions of a corrected attempt. */
  questions?: readonly CorrectedQuestion[];
  correctAnswersNb?: number;
  questionsNb?: number;
  onSeeCorrectionCallback?: (questionId: number) => void;
}

const FigureRow = ({ iconName, title, text, iconSize = 14 }: ResultsFigure & { iconSize?: number }) => (
  <View accessible style={[styles.row, styles.figure]}>
    <View style={styles.icon}>
      <Icon name={iconName} size={iconSize} color={colors.text} />
    </View>
    <ThemedText weight="bold" style={styles.title}>
      {title}
    </ThemedText>
    <ThemedText color={colors.slateGrey} align="right" style={styles.value}>
      {text}
    </ThemedText>
  </View>
);

type QuestionRowProps = { number: number; isRight?: boolean | null; onPress: () => void };

function QuestionRow({ number, isRight, onPress }: QuestionRowProps) {
  const title = i18n.t('question', { question: number });
  const isMarked = typeof isRight === 'boolean';
  return (
    <Touchable
      accessibilityLabel={joinNames(title, isMarked ? i18n.t(isRight ? 'right' : 'wrong') : undefined)}
      hitSlop={0}
      onPress={onPress}
      style={[styles.row, styles.question]}
    >
      <View style={styles.icon}>
        {isMarked && <StatusBadge status={isRight ? 'success' : 'incorrect'} size={metrics.GRIDx4} />}
      </View>
      <ThemedText weight="bold" style={styles.value}>
        {title}
      </ThemedText>
      <View style={[styles.arrow, isRTLMode() && commonStyles.mirrored]}>
        <Icon name="arrow-left-2" size={metrics.GRIDx2} color={colors.white} />
      </View>
    </Touchable>
  );
}

/** A few labelled figures and, for a corrected quiz, the score with a row for each question. */
export function ResultsCard({
  data,
  questions,
  correctAnswersNb = 0,
  questionsNb = 0,
  onSeeCorrectionCallback,
}: ResultsCardProps) {
  const orientation = useScreenOrientation();
  return (
    <View style={[styles.card, metrics.getReadableWidthStyle(orientation)]}>
      {data.map(figure => (
        <FigureRow key={figure.title} {...figure} />
      ))}
      {questions && (
        <View style={styles.results}>
          <FigureRow
            iconName="done"
            iconSize={metrics.GRIDx3}
            title={i18n.t('your_results')}
            text={`${correctAnswersNb}/${questionsNb}`}
          />
          {questions.map(({ questionId, isAnswerRight }, index) => (
            <QuestionRow
              key={index}
              number={index + 1}
              isRight={isAnswerRight}
              onPress={() => onSeeCorrectionCallback?.(questionId)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    marginVertical: metrics.ELEMENTS_SPACING,
    paddingHorizontal: metrics.CARD_PADDING,
    paddingVertical: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  figure: { paddingVertical: metrics.GRIDx2 },
  question: { minHeight: metrics.INPUT_HEIGHT },
  icon: { alignItems: 'center', width: metrics.GRIDx4 },
  title: { flexShrink: 1 },
  value: { flexGrow: 1 },
  results: {
    marginTop: metrics.GRIDx2,
    paddingTop: metrics.GRIDx2,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
  arrow: {
    alignItems: 'center',
    justifyContent: 'center',
    width: metrics.GRIDx4,
    height: metrics.GRIDx4,
    borderRadius: metrics.GRIDx2,
    backgroundColor: colors.text,
  },
});
