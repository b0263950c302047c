import { type ReactNode, useDeferredValue } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import type { IconName } from '#/kit/theme/Icon';

interface ListFrameProps {
  isLoading: boolean;
  isError: boolean;
  onRetry: () => void;
  errorIcon?: IconName;
  isEmpty?: boolean;
  /** Replaces the children while `isEmpty`. */
  empty?: ReactNode;
  children: ReactNode;
}

/** Shows the first that applies: a loader, an error with a retry button, the empty view, the children. */
export function ListFrame({
  isLoading,
  isError,
  onRetry,
  errorIcon = 'frown-o',
  isEmpty = false,
  empty,
  children,
}: ListFrameProps) {
  // Screens start their fetch in an effect. Until it has run, an empty view or an old error would only flash.
  const isFirstRender = useDeferredValue(false, true);

  if (isLoading || (isFirstRender && (isError || isEmpty))) return <Loader />;
  if (isError) {
    return (
      <ErrorView
        iconName={errorIcon}
        text={i18n.t('something_went_wrong')}
        buttonText={i18n.t('retry')}
        onPress={onRetry}
      />
    );
  }
  return isEmpty ? empty : children;
}
