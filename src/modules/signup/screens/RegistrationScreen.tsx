import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { FLAGS as COMPANY_FLAGS } from '#/core/company/companyInfos';
import { i18n } from '#/core/i18n/i18n';
import { FLAGS } from '#/core/session/constants';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';

import { fetchCompanyInfoSettings } from '../actions';
import { RegistrationFields } from '../components/RegistrationFields';
import { useRegistrationForm } from '../components/useRegistrationForm';

const isFetchingSelector = createFlagSelector(COMPANY_FLAGS.FETCH_COMPANY_SETTINGS_LOADING);
const isErrorSelector = createFlagSelector(COMPANY_FLAGS.FETCH_COMPANY_SETTINGS_ERROR);
const isRegisteringSelector = createFlagSelector(FLAGS.REGISTER_USER_LOADING);

export function RegistrationScreen() {
  const dispatch = useAppDispatch();
  const isFetching = useAppSelector(isFetchingSelector);
  const isRegistering = useAppSelector(isRegisteringSelector);
  const isError = useAppSelector(isErrorSelector);
  // Kept here because a loader replaces the fields while submitting.
  const form = useRegistrationForm();
  const ref = useFocusTarget(isFetching || isRegistering);

  const fetchSettings = () => dispatch(fetchCompanyInfoSettings());
  // Before the first paint, so the form or an earlier error doesn't flash before the loader.
  useLayoutEffect(() => {
    dispatch(fetchCompanyInfoSettings());
  }, [dispatch]);

  const renderContent = () => {
    if (isFetching || isRegistering) return <Loader />;
    if (isError) {
      return (
        <ErrorView
          iconName="frown-o"
          text={i18n.t('something_went_wrong')}
          buttonText={i18n.t('retry')}
          onPress={fetchSettings}
        />
      );
    }
    return <RegistrationFields form={form} />;
  };
  return (
    <View ref={ref} style={styles.screen}>
      {renderContent()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
});
