import { type Ref, useRef } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { timeZonesSelector } from '#/core/profile/profileSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { CustomFieldRow } from '#/kit/forms/CustomFieldRow';
import { FormInput } from '#/kit/forms/FormInput';
import { FormRow } from '#/kit/forms/FormRow';
import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { SelectPicker } from '#/kit/forms/SelectPicker';
import { TextArea } from '#/kit/forms/TextArea';
import { Separator } from '#/kit/images/Separator';
import type { ScrollViewHandle } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

import type { ProfileForm } from './useProfileForm';

interface ProfileFieldsProps {
  form: ProfileForm;
  scrollViewRef: Ref<ScrollViewHandle>;
  onPlaceRow: (key: string, top: number) => void;
}

const MAX_BIOGRAPHY_LENGTH = 256;

const TEXT_FIELDS = [
  { name: 'email', labelKey: 'email_address', next: 'firstname', inputMode: 'email' },
  { name: 'firstname', labelKey: 'first_name', next: 'lastname', inputMode: 'text' },
  { name: 'lastname', labelKey: 'last_name', next: 'phonenumber', inputMode: 'text' },
  { name: 'phonenumber', labelKey: 'phone', next: undefined, inputMode: 'text' },
] as const;

export function ProfileFields({ form, scrollViewRef, onPlaceRow }: ProfileFieldsProps) {
  const { details, customFields, customValues, errors, setDetail, setCustomValue } = form;
  const timeZones = useAppSelector(timeZonesSelector);
  const inputs = useRef<Record<string, TextInput | null>>({});
  const rowProps = (key: string) => ({
    isFullWidth: true,
    error: errors[key],
    onPlace: (top: number) => onPlaceRow(key, top),
  });

  return (
    <KeyboardAwareContainer
      ref={scrollViewRef}
      style={styles.content}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
      getTextInputRefs={() => Object.values(inputs.current)}
    >
      {TEXT_FIELDS.map(({ name, labelKey, next, inputMode }) => (
        <FormRow key={name} {...rowProps(name)}>
          <FormInput
            ref={input => void (inputs.current[name] = input)}
            label={i18n.t(labelKey)}
            value={details[name]}
            onChangeText={setDetail(name)}
            hasError={name in errors}
            inputMode={inputMode}
            asTyped={name === 'email'}
            autoCapitalize="words"
            autoCorrect={false}
            returnKeyType={next ? 'next' : 'done'}
            submitBehavior={next ? 'submit' : 'blurAndSubmit'}
            onSubmitEditing={() => next && inputs.current[next]?.focus()}
          />
        </FormRow>
      ))}
      <SelectPicker
        label={`${i18n.t('timezone')} *`}
        items={timeZones.map(zone => ({ value: zone, label: zone }))}
        selectedValue={details.timezone}
        onValueChange={setDetail('timezone')}
      />
      <TextArea
        ref={input => void (inputs.current.description = input)}
        label={i18n.t('biography')}
        value={details.description}
        onChangeText={setDetail('description')}
        maxLength={MAX_BIOGRAPHY_LENGTH}
      />
      {customFields.length > 0 && <Separator color={colors.divider} height={1} />}
      {customFields.map(field => (
        <CustomFieldRow
          key={field.value}
          {...rowProps(field.value)}
          field={field}
          value={customValues[field.value]}
          setValue={setCustomValue(field.value)}
        />
      ))}
    </KeyboardAwareContainer>
  );
}

const styles = StyleSheet.create({ content: { gap: metrics.GRIDx3, padding: metrics.PAGE_PADDING } });
