import { type CSSProperties, useState } from 'react';

import { metrics } from '#/kit/theme/metrics';

import { useErrorId } from './ErrorScope';
import type { OptionChooserProps } from './OptionChooser.types';

export const coversField = true;

/** An invisible `<select>` over the field, which displays the selection in the app's style. */
export function OptionChooser({
  items,
  selectedValue,
  onChoose,
  disabled,
  hasError,
  accessibilityLabel,
}: OptionChooserProps) {
  const errorId = useErrorId();
  const [isFocused, setFocused] = useState(false);
  return (
    <div style={{ ...coverStyle, outline: isFocused ? 'auto' : 'none' }}>
      <select
        aria-label={accessibilityLabel}
        aria-invalid={hasError}
        aria-describedby={errorId}
        disabled={disabled}
        value={selectedValue}
        onChange={event => onChoose(event.target.value)}
        onFocus={event => setFocused(event.target.matches(':focus-visible'))}
        onBlur={() => setFocused(false)}
        style={selectStyle}
      >
        {!items.some(({ value }) => value === selectedValue) && <option value={selectedValue} hidden />}
        {items.map(({ label, value }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </select>
    </div>
  );
}

const coverStyle: CSSProperties = {
  position: 'absolute',
  bottom: 0,
  insetInline: 0,
  height: metrics.INPUT_HEIGHT,
  borderRadius: metrics.INPUT_HEIGHT / 2,
};
const selectStyle: CSSProperties = { width: '100%', height: '100%', opacity: 0, cursor: 'pointer' };
