export interface DateChooserProps {
  /** Where the choice starts; today when there is none. */
  date?: Date;
  maximumDate?: Date;
  onChoose: (date: Date) => void;
  onClose: () => void;
  disabled: boolean;
  hasError: boolean;
  accessibilityLabel?: string;
}
