/*
 * Shows the terms of use, either as a document page from a link in the app's configuration or as
 * HTML text from the store. `TermsScreen` makes the choice, and `CompanyTerms` handles the second
 * case, where pulling down dispatches `refreshTerms` and the new text arrives through the
 * selector.
 */
import { View } from 'react-native';

import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { refreshTerms } from '#/core/profile/profileActions';
import { termsOfUseSelector } from '#/core/session/authenticationSelectors';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';

import { DocumentPage } from '../components/DocumentPage';
import { PROFILE_FLAGS } from '../constants';

function CompanyTerms() {
  const dispatch = useAppDispatch();
  const terms = useAppSelector(termsOfUseSelector);
  const isRefreshing = useFlag(PROFILE_FLAGS.refreshingTerms);
  const bottomSpace = useBottomInset();
  // The more specific `paddingBottom` wins over `padding`. With a page padding of 16 and an inset
  // of 34, the bottom gets 50 and the other sides 16.
  const padding = { padding: metrics.PAGE_PADDING, paddingBottom: metrics.PAGE_PADDING + bottomSpace };
  return (
    <ScrollView refreshing={isRefreshing} onRefresh={() => dispatch(refreshTerms())}>
      <View style={[commonStyles.column, padding]}>
        <HTMLView html={terms} />
      </View>
    </ScrollView>
  );
}

export function TermsScreen() {
  const url = appCustomization.modules.settings.termsOfUseLink;
  // An empty link counts as no link.
  return url ? <DocumentPage url={url} accessibilityLabel={i18n.t('terms_of_service')} /> : <CompanyTerms />;
}
