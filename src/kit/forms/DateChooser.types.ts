export interface DateChooserProps {
  /** The initial date. Defaults to today. */
  date?: Date;
  maximumDate?: Date;
  onChoose: (date: Date) => void;
  onClose: () => void;
  disabled: boolean;
  hasError: boolean;
  accessibilityLabel?: string;
}
