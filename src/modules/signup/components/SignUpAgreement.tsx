import { StyleSheet } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { textRuns } from '#/kit/text/textRuns';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { getCompanyFrontUrl } from '#/modules/signin';

const openDocument = (name: string) => {
  const isTerms = name === i18n.t('terms_of_use');
  LinkService.openUrl(
    isTerms
      ? `${getCompanyFrontUrl()}/Information/termsofsale`
      : appCustomization.modules.settings.privacyPolicyLink,
  );
};

export function SignUpAgreement() {
  const { primary } = useColors();
  const text = i18n.t('sign_up_agreement', {
    terms: textRuns.wrapCustomText(i18n.t('terms_of_use')),
    privacy: textRuns.wrapCustomText(i18n.t('privacy_policy')),
  });
  return (
    <ThemedText align="center" numberOfLines={3} useDefaultLineHeight style={styles.text}>
      {textRuns.formatCustomText({ text, color: primary, isBold: true, onPress: openDocument })}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  text: metrics.LOGIN_INPUT_WIDTH,
});
