import { memo } from 'react';

import { type PickerItem, SelectPicker } from '#/kit/forms/SelectPicker';

import { FilterSection } from './FilterSection';

interface PickerFilterProps {
  title: string;
  items: PickerItem[];
  selectedValue: string;
  onValueChange: (value: string) => void;
}

export const PickerFilter = memo(function PickerFilter({ title, ...pickerProps }: PickerFilterProps) {
  return (
    <FilterSection title={title}>
      <SelectPicker accessibilityLabel={title} {...pickerProps} />
    </FilterSection>
  );
});
