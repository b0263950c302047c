import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { settings } from '#/core/config/settings';
import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { storeFlag } from '#/core/store/flags';
import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import { useOnReconnect } from '#/core/store/useOnReconnect';
import { InfoBanner } from '#/kit/dialogs/InfoBanner';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { metrics } from '#/kit/theme/metrics';
import { OrientationService } from '#/kit/theme/OrientationService';
import { fetchStep, LTI_STEP_TYPES, ltiStepGenerator, type StepBodyProps } from '#/modules/learning';
import { device } from '#/platform/device';
import type { WebViewHandle } from '#/platform/webView/types';

import { StepError } from '../components/StepError';
import { STEP_FLAGS } from '../constants';
import { buildLaunchScript, LAUNCH_PAGE, type LtiContent } from './ltiLaunch';
import { StepWebView } from './StepWebView';

const SOURCE = { html: LAUNCH_PAGE };

const isProviderAsset = (url: string) =>
  settings.courseAssetsUrl !== '' && LinkService.isWebUrl(url) && url.includes(settings.courseAssetsUrl);

function LtiStepBody({
  trainingId,
  stepId,
  stepTitle,
  ltiContent,
}: StepBodyProps & { ltiContent: LtiContent }) {
  const dispatch = useAppDispatch();
  const webView = useRef<WebViewHandle>(null);
  const hasLaunched = useRef(false);
  const hasLoaded = useRef(false);
  const isH5p = ltiContent.ltiType === LTI_STEP_TYPES.H5P;

  const launch = () => {
    if (hasLaunched.current) return;
    hasLaunched.current = true;
    webView.current?.injectJavaScript(buildLaunchScript(ltiContent));
  };

  // A tool that has loaded may hold work. One that has not needs a newly signed launch.
  useOnReconnect(() => {
    if (!hasLoaded.current) dispatch(fetchStep(trainingId, stepId, true, false));
  });

  // The provider's downloads would replace the course, with no way back to it.
  const shouldLoad = ({ url, isTopFrame = true }: { url: string; isTopFrame?: boolean }) => {
    if (isH5p || !isTopFrame || !isProviderAsset(url)) return true;
    LinkService.openUrl(url);
    return false;
  };

  return (
    <IosKeyboardAvoidingView keyboardVerticalOffset={-64} style={styles.fill}>
      {isH5p && (
        <View style={styles.bannerArea}>
          <InfoBanner text={i18n.t('h5p_information')} containerStyle={styles.banner} />
        </View>
      )}
      <StepWebView
        ref={webView}
        source={SOURCE}
        isOwnPage
        accessibilityLabel={stepTitle}
        domStorageEnabled
        bounces={false}
        // Courses overflow with a larger system font.
        textZoom={100}
        // The first page to load is our own, before the launch.
        onLoad={() => (hasLoaded.current = hasLaunched.current)}
        onLoadEnd={launch}
        // A step with an error is fetched again on reconnection.
        onError={() => dispatch(storeFlag(STEP_FLAGS.error, true))}
        onShouldStartLoadWithRequest={shouldLoad}
      />
    </IosKeyboardAvoidingView>
  );
}

/** The body of H5P and LTI steps. */
export function LtiStep(props: StepBodyProps) {
  const ltiContent = useGeneratedSelector(ltiStepGenerator, { stepId: props.stepId });

  useEffect(() => {
    if (device.isTablet) return;
    OrientationService.lockPortrait();
    return () => OrientationService.allowLandscape();
  }, []);

  if (!ltiContent || !LinkService.isWebUrl(ltiContent.launchUrl)) return <StepError />;
  return <LtiStepBody {...props} ltiContent={ltiContent} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bannerArea: { backgroundColor: colors.polarGrey },
  banner: { margin: metrics.GRIDx2 },
});
