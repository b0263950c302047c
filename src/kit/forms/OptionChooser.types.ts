export interface PickerItem {
  label: string;
  /** The empty text stands for no choice. */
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
