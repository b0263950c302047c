/*
 * Lets the user pick the two ends of a date range side by side. The range lives in the parent:
 * each picker builds an update from the previous range, and unless one-day ranges are allowed, the
 * first pick fills both ends.
 */
import dayjs from 'dayjs';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { DatePicker, type DateValue } from '#/kit/forms/DatePicker';
import { metrics } from '#/kit/theme/metrics';
import type { TextKey } from '#/translations/table';

import { FilterSection } from './FilterSection';

/** An empty string means unbounded. */
export interface DateRangeValue {
  from: DateValue;
  to: DateValue;
}

interface DateRangeFilterProps {
  title: string;
  date: DateRangeValue;
  /**
   * Takes a function, so a pick builds on the latest range and not on the one last rendered.
   */
  setDate: (update: (before: DateRangeValue) => DateRangeValue) => void;
  /**
   * Applies to both pickers.
   */
  maximumDate?: Date;
  placeholderKeyFrom?: TextKey;
  placeholderKeyTo?: TextKey;
  /** Leaves the other bound empty when one is picked. */
  allowOneDayRange?: boolean;
}

/**
 * The format is looked up at each call, so it follows the current language.
 */
const formatDay = (date: Date) => dayjs(date).format(i18n.t('date_day_format'));

export const DateRangeFilter = memo(function DateRangeFilter({
  title,
  date,
  setDate,
  maximumDate,
  placeholderKeyFrom = 'start_date',
  placeholderKeyTo = 'end_date',
  allowOneDayRange = false,
}: DateRangeFilterProps) {
  // Called while rendering with the side to change, it returns the handler for that side's picker.
  const changeSide = (side: keyof DateRangeValue, otherSide: keyof DateRangeValue) => (value: DateValue) =>
    setDate(before => {
      // With both sides empty, picking 5 May as the start gives 5 May to 5 May. Picking 9 May as
      // the end then changes only the end, as the start is already set. Clearing a side leaves the
      // other as it was.
      const fillsOtherSide = !allowOneDayRange && value && !before[otherSide];
      // Spreading a falsy value adds no keys, so the other side then keeps what `before` held.
      return { ...before, [side]: value, ...(fillsOtherSide && { [otherSide]: value }) };
    });
  return (
    <FilterSection title={title}>
      <View style={styles.row}>
        <DatePicker
          selectedValue={date.from}
          onValueChange={changeSide('from', 'to')}
          renderLabelValue={formatDay}
          placeholder={i18n.t(placeholderKeyFrom)}
          maximumDate={maximumDate}
          accessibilityLabel={`${title}, ${i18n.t('start_date')}`}
          containerStyle={styles.from}
        />
        <DatePicker
          selectedValue={date.to}
          onValueChange={changeSide('to', 'from')}
          renderLabelValue={formatDay}
          placeholder={i18n.t(placeholderKeyTo)}
          maximumDate={maximumDate}
          accessibilityLabel={`${title}, ${i18n.t('end_date')}`}
          containerStyle={styles.to}
        />
      </View>
    </FilterSection>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  from: { flex: 1, marginEnd: metrics.GRIDx1 },
  to: { flex: 1, marginStart: metrics.GRIDx1 },
});
