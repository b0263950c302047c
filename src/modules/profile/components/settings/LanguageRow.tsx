import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { labels } from '#/core/i18n/locales';
import { currentLocaleSelector, updateLocale } from '#/core/i18n/localeStore';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { SelectPicker } from '#/kit/forms/SelectPicker';
import { alerts } from '#/platform/alerts';
import { device } from '#/platform/device';

import { SettingsRow } from './SettingsRows';

/** iOS drops an alert that is shown while the picker is still closing. */
const CONFIRMATION_DELAY = device.system === 'ios' ? 550 : 0;

const getLanguages = () =>
  labels
    .map(({ value, label }) => ({ value, label: i18n.t(`languages.${label}`, { defaultValue: label }) }))
    .sort((a, b) => a.label.localeCompare(b.label, i18n.locale));

export function LanguageRow() {
  const dispatch = useAppDispatch();
  const currentLocale = useAppSelector(currentLocaleSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const isUpdating = useFlag('UPDATE_LANGUAGE_LOADING');
  const [languages] = useState(getLanguages);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const confirm = (locale: string) =>
    alerts.show({
      title: i18n.t('language'),
      message: i18n.t('language_change_confirm'),
      buttons: [
        { text: i18n.t('cancel'), style: 'cancel' },
        { text: i18n.t('ok'), onPress: () => dispatch(updateLocale(locale)) },
      ],
    });
  const choose = (locale: string) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => confirm(locale), CONFIRMATION_DELAY);
  };

  return (
    <SettingsRow title={i18n.t('language')} isBusy={isUpdating}>
      <SelectPicker
        accessibilityLabel={i18n.t('language')}
        items={languages}
        selectedValue={currentLocale}
        onValueChange={choose}
        disabled={!isConnected}
        containerStyle={styles.picker}
      />
    </SettingsRow>
  );
}

const styles = StyleSheet.create({ picker: { width: '55%' } });
