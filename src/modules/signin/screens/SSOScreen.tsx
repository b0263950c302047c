import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ApiClient, type GrantedTokens, isGranted } from '#/core/api/ApiClient';
import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { CookieService } from '#/core/services/CookieService';
import { ToastService } from '#/core/services/ToastService';
import { AuthSession } from '#/core/session/AuthSession';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { AppWebView } from '#/kit/web/AppWebView';
import { links } from '#/platform/links';
import type { WebViewNavigation, WebViewRequest } from '#/platform/webView/types';

import { type AuthConnection, withAuthConnection } from '../components/withAuthConnection';
import { getRefusalMessage } from '../signInRefusal';
import { getSignInUrl, readTokens } from '../singleSignOn';

/** The identity provider redirects here, and this page redirects to the URL with the tokens. */
const RETURN_URL = 'SigninSaml/mobile';

const ANY_ORIGIN = ['*'];
const PAGE_URL = /^(?:https?|about|blob|data):/i;
/** How pages open an app on Android. */
const INTENT_URL = /^intent:(.*)#Intent;(?:.*;)?scheme=([^;]+).*/i;

/** Pages may open an authenticator or an ID app. Only iOS tells a frame from the page. */
function shouldLoad({ url, isTopFrame = true }: WebViewRequest) {
  if (PAGE_URL.test(url)) return true;
  // Many pages try an app that may not be installed.
  if (isTopFrame) links.open(url.replace(INTENT_URL, '$2:$1')).catch(() => {});
  return false;
}

function SingleSignOn({ handleLoginState }: AuthConnection) {
  const [visit, setVisit] = useState(0);
  const [isLoading, setIsLoading] = useState(true);
  const isHandled = useRef(false);

  /** Reloads the first page without the cookies that would sign the same user in again. */
  const open = useCallback(() => {
    setIsLoading(true);
    CookieService.clearCookies(() => {
      isHandled.current = false;
      setVisit(count => count + 1);
      setIsLoading(false);
    });
  }, []);
  useFocusEffect(open);

  const signIn = async (tokens: GrantedTokens) => {
    const { subdomain, front_url: frontUrl, server } = AuthSession;
    const admitted = await ApiClient.canConnect(tokens, server);
    if (!isGranted(admitted)) {
      ToastService.showError(getRefusalMessage(admitted, 'login_errors.cannot_connect'));
      open();
      return;
    }
    const { access_token: accessToken, refresh_token: refreshToken } = admitted;
    handleLoginState({ accessToken, refreshToken, subdomain, frontUrl, method: 'SSO', server });
  };

  const handleNavigation = ({ url, loading, navigationType }: WebViewNavigation) => {
    if (isHandled.current) return;
    const isSubmitting = navigationType === 'formsubmit';
    // A return page that stays says why the sign-in was refused. When iOS posts a form, `loading` can still be false.
    const isReturning = url.endsWith(RETURN_URL) && (loading || isSubmitting);
    setIsLoading(appCustomization.modules.login.displayLoadingOnFormSubmitSSO ? isSubmitting : isReturning);
    const tokens = readTokens(url);
    if (!tokens) return;
    isHandled.current = true;
    setIsLoading(true);
    signIn(tokens).catch(() => {
      ToastService.showError(i18n.t('something_went_wrong'));
      open();
    });
  };

  return (
    <View style={styles.screen}>
      {visit > 0 && (
        <AppWebView
          key={visit}
          source={{ uri: getSignInUrl() }}
          accessibilityLabel={i18n.t('sso_crendentials')}
          startInLoadingState
          renderLoading={() => <Loader cover />}
          renderError={() => <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} />}
          originWhitelist={ANY_ORIGIN}
          onShouldStartLoadWithRequest={shouldLoad}
          // Android would open new windows in the browser, which doesn't share the session.
          setSupportMultipleWindows={false}
          onNavigationStateChange={handleNavigation}
          onError={() => setIsLoading(isHandled.current)}
          style={isLoading && styles.hidden}
        />
      )}
      {isLoading && <Loader cover />}
    </View>
  );
}

export const SSOScreen = withAuthConnection(SingleSignOn);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  hidden: { opacity: 0 },
});
