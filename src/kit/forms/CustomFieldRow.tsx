import type { CustomFieldFormItem, CustomFieldValue } from '#/core/profile/customFields';
import { CustomFieldDate } from '#/kit/forms/CustomFieldDate';
import { CustomFieldDropdown } from '#/kit/forms/CustomFieldDropdown';
import { CustomFieldShortText } from '#/kit/forms/CustomFieldShortText';

import { fullWidthStyle } from './customField';
import { FormRow } from './FormRow';

interface CustomFieldRowProps {
  field: CustomFieldFormItem;
  value?: CustomFieldValue;
  error?: string;
  setValue: (value: CustomFieldValue) => void;
  isFullWidth?: boolean;
  onPlace: (top: number) => void;
}

/** Renders a custom field by type. Unknown types render nothing. */
export function CustomFieldRow({
  field,
  value = '',
  error,
  setValue,
  isFullWidth,
  onPlace,
}: CustomFieldRowProps) {
  const { type, label, options = [] } = field;
  const common = { label, setValue, hasError: Boolean(error), containerStyle: isFullWidth && fullWidthStyle };

  const renderWidget = () => {
    switch (type) {
      case 'short_text':
      case 'text_dropdown':
        return <CustomFieldShortText {...common} value={String(value)} />;
      case 'dropdown':
        return <CustomFieldDropdown {...common} value={String(value)} options={options} />;
      case 'date':
        // A picked date that was restored from storage is text.
        return <CustomFieldDate {...common} value={value && new Date(value)} />;
    }
  };

  const widget = renderWidget();
  if (!widget) return null;
  return (
    <FormRow error={error} isFullWidth={isFullWidth} onPlace={onPlace}>
      {widget}
    </FormRow>
  );
}
