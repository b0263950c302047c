/*
 * Lists the answers to a poll, each with its count in grey and a bar for its share. Without items,
 * an empty stack remains.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { TextPart, ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { questionStyles } from './questionStyles';

interface PollResultsListProps {
  items?: readonly { label: string; count: number; percent: number }[];
}

/**
 * Each row is one accessible element, so a screen reader takes label and count together. Rows are
 * keyed by position, so two items with the same label don't clash.
 */
export function PollResultsList({ items = [] }: PollResultsListProps) {
  return (
    <View style={questionStyles.stack}>
      {items.map(({ label, count, percent }, index) => (
        <View key={index} accessible style={styles.item}>
          <ThemedText weight="bold" style={questionStyles.paragraph}>
            {label} <TextPart color={colors.ravenGrey}>({count})</TextPart>
          </ThemedText>
          <ProgressBar progress={percent} backgroundColor={colors.catskillWhite} rounded />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ item: { gap: metrics.GRIDx1 } });
