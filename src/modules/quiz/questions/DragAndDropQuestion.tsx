import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useGeneratedSelector } from '#/core/store/hooks';
import { useFocusFallback } from '#/kit/accessibility/useFocusTarget';
import { Touchable } from '#/kit/buttons/Touchable';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { Option } from '#/kit/questions/Option';
import { OPTION_RADIUS } from '#/kit/questions/questionStyles';
import { metrics } from '#/kit/theme/metrics';
import { dDropAnswerGenerator, type DDropContent, STATE_IN_PROGRESS } from '#/modules/learning';
import { device } from '#/platform/device';

import { getUnmirroredRow, PairRow, pairStyles, Tile } from './PairCards';
import type { Card, Pair } from './pairing';
import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { usePairing } from './usePairing';

const getLabel = ({ id, item }: Card) => item.text || String(id + 1);

interface ColumnProps {
  side: 'left' | 'right';
  cards: Card[];
  selected?: Card;
  /** The next press is expected here. */
  isActive: boolean;
  onPress?: (card: Card) => void;
}

const Column = ({ side, cards, selected, isActive, onPress }: ColumnProps) => (
  <View role="radiogroup" style={[styles.column, !isActive && [styles.dimmed, styles[side]]]}>
    {cards.map(card => (
      <Option
        key={card.id}
        role="radio"
        label={getLabel(card)}
        isChecked={card === selected}
        onPress={onPress && (() => onPress(card))}
        style={[styles.card, !isActive && card !== selected && styles.faded]}
      >
        <Tile item={card.item} isSelected={card === selected} />
      </Option>
    ))}
  </View>
);

function MadePair({ pair: [left, right], onPress }: { pair: Pair; onPress: () => void }) {
  return (
    <FadeIn>
      <Touchable
        accessibilityLabel={i18n.t('colon', { before: getLabel(left), after: getLabel(right) })}
        onPress={onPress}
        style={pairStyles.pair}
      >
        <PairRow left={<Tile item={left.item} isInPair />} right={<Tile item={right.item} isInPair />} />
      </Touchable>
    </FadeIn>
  );
}

function PairingBoard({ content }: { content: DDropContent }) {
  const { paired, leftData, rightData, selectedLeftCard, selectedRightCard, ...handlers } =
    usePairing(content);
  // Pressing a card or a pair removes it, and the focus with it.
  const board = useFocusFallback(paired.length);
  return (
    <>
      {paired.length > 0 && (
        <View style={pairStyles.column}>
          {paired.map(pair => (
            <MadePair key={pair[0].id} pair={pair} onPress={() => handlers.onPairPress(pair)} />
          ))}
        </View>
      )}
      {leftData.length > 0 && rightData.length > 0 && (
        <View ref={board} style={[styles.board, getUnmirroredRow()]}>
          <Column
            side="left"
            cards={leftData}
            selected={selectedLeftCard}
            isActive={!selectedLeftCard}
            onPress={handlers.onLeftCardPress}
          />
          <Column
            side="right"
            cards={rightData}
            selected={selectedRightCard}
            isActive={Boolean(selectedLeftCard)}
            onPress={selectedLeftCard && handlers.onRightCardPress}
          />
        </View>
      )}
    </>
  );
}

function Results({ content }: { content: DDropContent }) {
  const { response, answerTally } = useGeneratedSelector(dDropAnswerGenerator, { content });
  const missing = { text: i18n.t('ddrop_missing') };
  return (
    <View style={pairStyles.column}>
      {response.map(([left, right], index) => {
        if (!left && !right) return null;
        const isRight = Boolean(answerTally[index]);
        const match = content.originalResponse?.[index]?.[1];
        const correction = match ? (
          <Tile item={match} badge="done" isRightMatch isInPair />
        ) : (
          <Tile item={missing} isInPair />
        );
        return (
          <View key={index} style={pairStyles.pair}>
            <PairRow
              left={<Tile item={left ?? missing} isInPair />}
              right={<Tile item={right ?? missing} badge={isRight ? 'done' : 'fails'} isInPair />}
            />
            {!isRight && <PairRow right={correction} style={styles.correction} />}
          </View>
        );
      })}
    </View>
  );
}

export const DragAndDropQuestionContainer = ({ content, stepState }: QuestionViewProps<'dragndrop'>) => (
  <QuestionLayout content={content} stepState={stepState} instructions="ddrop_instructions">
    {stepState === STATE_IN_PROGRESS ? <PairingBoard content={content} /> : <Results content={content} />}
  </QuestionLayout>
);

const SHADOW = '0 8px -8px rgba(50, 50, 93, 0.3)';

const styles = StyleSheet.create({
  board: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: device.isTablet ? 420 : 350,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.catskillWhite,
  },
  column: { flex: 1, alignItems: 'center', gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx3 },
  dimmed: { backgroundColor: colors.polarGrey },
  left: { boxShadow: `inset -8px ${SHADOW}` },
  right: { boxShadow: `inset 8px ${SHADOW}` },
  card: { borderRadius: OPTION_RADIUS },
  faded: { opacity: 0.5 },
  correction: { paddingTop: 0 },
});
