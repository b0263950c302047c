import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { FLAGS } from '#/core/profile/profileActions';
import { customFieldsGenerator, userSelector } from '#/core/profile/profileSelectors';
import { useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { Loader } from '#/kit/feedback/Loader';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { TabPage } from './TabPage';

const USER_ROWS = [
  ['profile_username', 'username'],
  ['email', 'email'],
  ['first_name', 'firstname'],
  ['last_name', 'lastname'],
  ['phone', 'phonenumber'],
  ['timezone', 'timezone'],
  ['biography', 'description'],
] as const;

const InformationRow = ({ title, value }: { title: string; value?: string | null }) => (
  <View style={styles.row}>
    <ThemedText size="s" color={colors.ravenGrey} useDefaultLineHeight>
      {title}
    </ThemedText>
    <ThemedText weight="bold" useDefaultLineHeight>
      {value && value !== 'undefined' ? value : ' --'}
    </ThemedText>
  </View>
);

export function MyInformationTab({ onEdit }: { onEdit: () => void }) {
  const user = useAppSelector(userSelector);
  const customFields = useGeneratedSelector(customFieldsGenerator, undefined);
  const isLoading = useFlag(FLAGS.FETCH_COMPANY_LANGUAGES_LOADING);
  const isUpdating = useFlag(FLAGS.UPDATE_USER_LOADING);

  if (isLoading) return <Loader />;
  return (
    <TabPage>
      {USER_ROWS.map(([titleKey, name]) => (
        <InformationRow key={name} title={i18n.t(titleKey)} value={user[name]} />
      ))}
      {customFields.map(({ value: id, label, valueSelected }) => (
        <InformationRow key={id} title={label.replace('*', '')} value={valueSelected} />
      ))}
      <Button
        text={i18n.t('edit_my_profile')}
        isLoading={isUpdating}
        onPress={onEdit}
        style={styles.button}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: metrics.GRIDx2, borderBottomWidth: 1, borderBottomColor: colors.divider },
  button: { marginTop: metrics.GRIDx4 },
});
