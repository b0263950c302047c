export interface PickerItem {
  label: string;
  /** An empty string means no selection. */
  value: string;
}

export interface OptionChooserProps {
  items: PickerItem[];
  selectedValue: string;
  onChoose: (value: string) => void;
  onClose: () => void;
  disabled: boolean;
  hasError: boolean;
  accessibilityLabel?: string;
}
