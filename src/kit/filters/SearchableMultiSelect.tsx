import { memo, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { useModality } from '#/kit/dialogs/useModality';
import { DropdownField } from '#/kit/forms/DropdownField';

import { getStyleAroundPanel, KeywordPanel, type KeywordPanelProps } from './KeywordPanel';

interface SearchableMultiSelectProps extends Omit<KeywordPanelProps, 'searchPlaceholder'> {
  title: string;
  searchPlaceholder?: string;
  /** Lets the parent raise the open dropdown above later content. */
  onToggle?: (isOpen: boolean) => void;
}

/** A field with a searchable multi-select dropdown. */
export const SearchableMultiSelect = memo(function SearchableMultiSelect({
  options,
  limit,
  title,
  selectedValues,
  onValueChange,
  searchPlaceholder = i18n.t('search'),
  onToggle,
}: SearchableMultiSelectProps) {
  const [isOpen, setIsOpen] = useState(false);
  const toggle = (isNowOpen: boolean) => {
    // Two open dropdowns would overlap.
    if (isNowOpen) EventBus.emit(EventBus.EVENTS.CLOSE_DROPDOWN_LIST);
    setIsOpen(isNowOpen);
    onToggle?.(isNowOpen);
  };

  // Escape and the back button close the dropdown, not the dialog with all its unapplied changes.
  const ref = useModality(isOpen, () => toggle(false));

  const close = useEffectEvent(() => toggle(false));
  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.CLOSE_DROPDOWN_LIST, () => close());
    return () => EventBus.remove(subscription);
  }, []);

  if (options.length === 0) return null;
  return (
    <View ref={ref} style={isOpen && styles.open}>
      <DropdownField
        label={title}
        number={selectedValues.length}
        iconName={isOpen ? 'arrow_drop_up' : 'arrow_drop_down'}
        isOpen={isOpen}
        onPress={() => toggle(!isOpen)}
      />
      {isOpen && (
        <KeywordPanel
          options={options}
          limit={limit}
          selectedValues={selectedValues}
          onValueChange={onValueChange}
          searchPlaceholder={searchPlaceholder}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  open: getStyleAroundPanel(),
});
