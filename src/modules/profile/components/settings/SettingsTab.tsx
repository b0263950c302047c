import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { getFlag } from '#/core/profile/constants';
import { removeImageCache, requestAccountDeletion } from '#/core/profile/profileActions';
import { isLearnerSelector } from '#/core/profile/profileSelectors';
import { CrashReporter } from '#/core/services/CrashReporter';
import { permissions } from '#/core/services/Permissions';
import { logOut } from '#/core/session/authActions';
import { subdomainSelector, termsOfUseActivatedSelector } from '#/core/session/authenticationSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { metrics } from '#/kit/theme/metrics';
import { removeDowloadedSteps } from '#/modules/learning';
import { alerts } from '#/platform/alerts';

import { PROFILE_FLAGS } from '../../constants';
import { LanguageRow } from './LanguageRow';
import { ActionRow, PageRow } from './SettingsRows';
import { TabPage } from './TabPage';
import { VersionLine } from './VersionLine';

function AccountDeletionRow() {
  const dispatch = useAppDispatch();
  const isLearner = useAppSelector(isLearnerSelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const isRequesting = useFlag(getFlag('LOADING_REQUEST_ACCOUNT_DELETION'));
  if (!isLearner || !isConnected) return null;

  const title = i18n.t('settings_request_account_deletion');
  const confirm = () =>
    alerts.show({
      title,
      message: i18n.t('settings_request_account_deletion_alert_message'),
      cancelable: false,
      buttons: [
        { text: i18n.t('cancel'), style: 'cancel' },
        { text: i18n.t('ok'), style: 'destructive', onPress: () => dispatch(requestAccountDeletion()) },
      ],
    });
  return <ActionRow title={title} action={i18n.t('request')} isBusy={isRequesting} onPress={confirm} />;
}

function CrashTestRows() {
  const subdomain = useAppSelector(subdomainSelector);
  if (!getSetting('crashTestSubdomains').some(name => name === subdomain)) return null;
  const crash = { action: 'Crash', color: colors.red };
  return (
    <>
      <ActionRow {...crash} title="Test Native Exception" onPress={CrashReporter.testNativeException} />
      <ActionRow {...crash} title="Test JS Exception" onPress={CrashReporter.testJSException} />
    </>
  );
}

const openPolicy = async () => {
  await permissions.requestTrackingTransparency();
  NavigationService.navigate('Policy');
};

export function SettingsTab({ onChangePassword }: { onChangePassword: () => void }) {
  const dispatch = useAppDispatch();
  const hasTerms = useAppSelector(termsOfUseActivatedSelector);
  const isRemovingSteps = useFlag('DOWNLOADED_STEPS_REMOVE_LOADING');
  const isRemovingCache = useFlag(PROFILE_FLAGS.removingImageCache);

  return (
    <TabPage footer={<VersionLine />}>
      <LanguageRow />
      <ActionRow title={i18n.t('password')} action={i18n.t('change')} onPress={onChangePassword} />
      <ActionRow
        title={i18n.t('remove_downloaded_trainings')}
        action={i18n.t('remove')}
        isBusy={isRemovingSteps}
        onPress={() => dispatch(removeDowloadedSteps())}
      />
      <ActionRow
        title={i18n.t('remove_img_cache')}
        action={i18n.t('remove')}
        isBusy={isRemovingCache}
        onPress={() => dispatch(removeImageCache())}
      />
      <AccountDeletionRow />
      {hasTerms && (
        <PageRow title={i18n.t('terms_of_service')} onPress={() => NavigationService.navigate('Terms')} />
      )}
      {appCustomization.modules.settings.privacyPolicyLink !== '' && (
        <PageRow title={i18n.t('privacy_policy')} onPress={() => void openPolicy()} />
      )}
      <CrashTestRows />
      <Button text={i18n.t('disconnection')} onPress={() => dispatch(logOut())} style={styles.button} />
    </TabPage>
  );
}

const styles = StyleSheet.create({ button: { marginTop: metrics.GRIDx4 } });
