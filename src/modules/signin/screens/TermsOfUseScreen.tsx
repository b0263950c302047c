import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { RootParams } from '#/core/navigation/routes';
import { acceptTermsOfUse } from '#/core/session/authActions';
import { termsOfUseSelector } from '#/core/session/authenticationSelectors';
import { FLAGS } from '#/core/session/constants';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { Button } from '#/kit/buttons/Button';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import { useSideInset } from '#/kit/theme/useSideInset';

const isLoadingSelector = createFlagSelector(FLAGS.ACCEPT_TERMS_OF_USE_LOADING);

const PADDING = metrics.GRIDx5;

/** About 75 characters a line on tablets. */
const MAX_TEXT_WIDTH = 600;

export function TermsOfUseScreen({ route }: StackScreenProps<RootParams, 'TermsOfUse'>) {
  const { nextScreens = [] } = route.params;
  const dispatch = useAppDispatch();
  const terms = useAppSelector(termsOfUseSelector);
  const isLoading = useAppSelector(isLoadingSelector);
  const bottomInset = useBottomInset();
  const orientation = useScreenOrientation();
  const { width } = useWindowDimensions();
  const isNarrow = useIsNarrow();
  const ref = useFocusTarget(isLoading);

  const sideSpace = useSideInset();
  const margins = { marginHorizontal: sideSpace, marginBottom: bottomInset };

  return (
    <View ref={ref} style={[styles.screen, margins]}>
      <StatusBarSpacer screenOrientation={orientation} safeSpace />
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.content}>
          <ThemedText role="heading" aria-level={1} weight="bold" size={isNarrow ? 'l' : 'xl'}>
            {i18n.t('terms_of_service')}
          </ThemedText>
          <HTMLView
            html={terms}
            mediaMaxWidth={Math.min(width - 2 * (PADDING + sideSpace), MAX_TEXT_WIDTH)}
            screenOrientation={orientation}
          />
          <Button
            text={i18n.t('accept')}
            isLoading={isLoading}
            onPress={() => dispatch(acceptTermsOfUse(nextScreens))}
            style={styles.button}
          />
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  page: { flexGrow: 1 },
  content: {
    flexGrow: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: MAX_TEXT_WIDTH + 2 * PADDING,
    padding: PADDING,
    gap: metrics.GRIDx5,
  },
  button: {
    width: '100%',
    maxWidth: metrics.LOGIN_INPUT_WIDTH.maxWidth,
    alignSelf: 'center',
    marginTop: 'auto',
  },
});
