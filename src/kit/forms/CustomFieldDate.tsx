import { memo } from 'react';
import { View } from 'react-native';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';

import { type CustomFieldProps, customFieldStyle } from './customField';
import { DatePicker, type DateValue } from './DatePicker';

interface CustomFieldDateProps extends Omit<CustomFieldProps<DateValue>, 'value'> {
  value?: DateValue;
}

const NOON = 12;

const isSameDayInUtc = (date: Date) => date.getUTCDate() === date.getDate();

/** The value is displayed and sent as a UTC day, which near midnight differs from the picked day. */
function keepPickedDay(date: DateValue): DateValue {
  if (!date || isSameDayInUtc(date)) return date;
  return new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate(), NOON));
}

/** The picker uses local days. */
function toChooserDate(date: DateValue): DateValue {
  if (!date || isSameDayInUtc(date)) return date;
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate(), NOON);
}

export const CustomFieldDate = memo(function CustomFieldDate({
  label,
  value = '',
  setValue,
  hasError = false,
  containerStyle,
}: CustomFieldDateProps) {
  return (
    <View style={[customFieldStyle, containerStyle]}>
      <DatePicker
        label={label}
        selectedValue={toChooserDate(value)}
        onValueChange={date => setValue(keepPickedDay(date))}
        renderLabelValue={() => DateUtils.formatDate(value, i18n.t('date_day_format'))}
        hasError={hasError}
      />
    </View>
  );
});
