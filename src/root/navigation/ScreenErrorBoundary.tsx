import { Component, type ReactNode } from 'react';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ErrorView } from '#/kit/feedback/ErrorView';

type Props = { navigation: { canGoBack: () => boolean; goBack: () => void }; children: ReactNode };

/** Shows the error view in place of a screen that throws while rendering. */
class ScreenErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    CrashReporter.captureException(error);
  }

  private retry = () => this.setState({ hasFailed: false });

  private goBack = () => {
    this.props.navigation.goBack();
    // A tab stays mounted after it is left, and should get another try.
    this.retry();
  };

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    const canGoBack = this.props.navigation.canGoBack();
    return (
      <ErrorView
        text={i18n.t('something_went_wrong')}
        color={colors.ravenGrey}
        buttonText={i18n.t(canGoBack ? 'back' : 'retry')}
        onPress={canGoBack ? this.goBack : this.retry}
      />
    );
  }
}

/** A navigator's `screenLayout`. */
export const withErrorBoundary = ({ navigation, children }: Props) => (
  <ScreenErrorBoundary navigation={navigation}>{children}</ScreenErrorBoundary>
);
