import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { metrics } from '#/kit/theme/metrics';

interface SearchFilterProps {
  value: string;
  onChange: (search: string) => void;
}

export function SearchFilter({ value, onChange }: SearchFilterProps) {
  return (
    <InputWithIcon
      iconName="search"
      placeholder={i18n.t('search')}
      accessibilityLabel={i18n.t('search')}
      asTyped
      allowInputClear
      value={value}
      onChangeText={onChange}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: metrics.GRIDx5 },
});
