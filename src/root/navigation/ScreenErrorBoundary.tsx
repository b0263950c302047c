import { Component, type ComponentProps, type ReactNode } from 'react';
import { View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { StackHeader } from '#/kit/headers/StackHeader';

type BoundaryProps = { renderFallback: (retry: () => void) => ReactNode; children: ReactNode };

/** Reports an error thrown while rendering, and shows the fallback in place of the children. */
class ErrorBoundary extends Component<BoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    CrashReporter.captureException(error);
  }

  private retry = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? this.props.renderFallback(this.retry) : this.props.children;
  }
}

type Navigation = { canGoBack: () => boolean; goBack: () => void };

function ScreenError({ navigation, onRetry }: { navigation: Navigation; onRetry: () => void }) {
  const canGoBack = navigation.canGoBack();
  const goBack = () => {
    navigation.goBack();
    // A tab stays mounted after it is left, and should get another try.
    onRetry();
  };
  return (
    <ErrorView
      text={i18n.t('something_went_wrong')}
      color={colors.ravenGrey}
      buttonText={i18n.t(canGoBack ? 'back' : 'retry')}
      onPress={canGoBack ? goBack : onRetry}
    />
  );
}

/** A navigator's `screenLayout`. */
export const withErrorBoundary = ({
  navigation,
  children,
}: {
  navigation: Navigation;
  children: ReactNode;
}) => (
  <ErrorBoundary renderFallback={retry => <ScreenError navigation={navigation} onRetry={retry} />}>
    {children}
  </ErrorBoundary>
);

/** Headers render outside `screenLayout`. One that throws is reduced to its back button. */
export const renderHeader = ({ options }: ComponentProps<typeof StackHeader>) => (
  <View role="banner">
    <ErrorBoundary renderFallback={() => <StackHeader options={{ onBackPress: options.onBackPress }} />}>
      <StackHeader options={options} />
    </ErrorBoundary>
  </View>
);
