import dayjs from 'dayjs';
import { type ChangeEvent, type CSSProperties, type MouseEvent, useState } from 'react';

import { colors } from '#/core/colors';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';

import type { DateChooserProps } from './DateChooser.types';
import { useErrorId } from './ErrorScope';

export const coversField = true;

/** Earlier dates are partly typed years. */
const FIRST_DATE = '1000-01-01';

const toInputText = (date?: Date) => (date ? dayjs(date).format('YYYY-MM-DD') : '');

/** Combines the input's day with the previous time of day, as native pickers do. */
function moveToDay(date: Date | undefined, day: Date): Date {
  const moved = new Date(date ?? Date.now());
  moved.setFullYear(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate());
  return moved;
}

function openCalendar({ currentTarget }: MouseEvent<HTMLInputElement>) {
  try {
    currentTarget.showPicker();
  } catch {
    // Throws in a cross-origin frame, where the date can still be typed.
  }
}

/**
 * A native date input over the field, visible only while typing. Otherwise the field shows the date in the
 * app's format.
 */
export function DateChooser({
  date,
  maximumDate,
  onChoose,
  disabled,
  hasError,
  accessibilityLabel,
}: DateChooserProps) {
  const { fontFamily } = useFontStyles().regular;
  const errorId = useErrorId();
  const [text, setText] = useState(() => toInputText(date));
  const [isTyping, setTyping] = useState(false);

  const change = ({ target }: ChangeEvent<HTMLInputElement>) => {
    setText(target.value);
    if (target.valueAsDate && target.validity.valid) onChoose(moveToDay(date, target.valueAsDate));
  };
  return (
    <input
      type="date"
      aria-label={accessibilityLabel}
      aria-invalid={hasError}
      aria-describedby={errorId}
      disabled={disabled}
      min={FIRST_DATE}
      max={toInputText(maximumDate)}
      value={text}
      onChange={change}
      onClick={openCalendar}
      onFocus={() => {
        setText(toInputText(date));
        setTyping(true);
      }}
      onBlur={() => setTyping(false)}
      style={{
        ...inputStyle,
        fontFamily,
        width: date ? WIDTH_BESIDE_CLEAR_BUTTON : '100%',
        opacity: isTyping ? 1 : 0,
      }}
    />
  );
}

const WIDTH_BESIDE_CLEAR_BUTTON = `calc(100% - ${metrics.GRIDx8}px)`;

const inputStyle: CSSProperties = {
  position: 'absolute',
  zIndex: 1,
  insetInlineStart: 0,
  bottom: 0,
  boxSizing: 'border-box',
  height: metrics.INPUT_HEIGHT,
  paddingInline: metrics.GRIDx4,
  border: `1px solid ${colors.heatherGrey}`,
  borderRadius: metrics.INPUT_HEIGHT / 2,
  outline: 'none',
  backgroundColor: colors.white,
  color: colors.text,
  fontSize: fontsScales.default.fontSize,
  cursor: 'pointer',
};
