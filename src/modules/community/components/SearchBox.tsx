import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { HeadingText, type HeadingType } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';

import { columnStyle } from './layout';

interface SearchBoxProps {
  headingType: HeadingType;
  paddingHorizontal: number;
  value: string;
  placeholder?: string;
  onChangeText: (text: string) => void;
}

export const SearchBox = ({ headingType, paddingHorizontal, ...inputProps }: SearchBoxProps) => (
  <View style={[styles.box, { paddingHorizontal }]}>
    <HeadingText type={headingType} numberOfLines={1}>
      {i18n.t('search').toUpperCase()}
    </HeadingText>
    <InputWithIcon
      {...inputProps}
      accessibilityLabel={i18n.t('search')}
      iconName="search"
      allowInputClear
      asTyped
      disableFullscreenUI
    />
  </View>
);

const styles = StyleSheet.create({
  box: { ...columnStyle, gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx3 },
});
