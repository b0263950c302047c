import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ListFrame } from '#/kit/lists/ListFrame';

import { triggerGreeting } from '../actions';
import { GREETING_FLAGS } from '../constants';

/** Fills the chat until the first message arrives. */
export function EmptyChat() {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const isLoading = useFlag(GREETING_FLAGS.loading);
  const isError = useFlag(GREETING_FLAGS.error);

  // No retry button: the greeting is requested again on reconnection.
  if (!isConnected) return <EmptyContent iconName="forum" text={i18n.t('no_connection')} />;
  return (
    <ListFrame
      isLoading={isLoading}
      isError={isError}
      errorIcon="forum"
      onRetry={() => dispatch(triggerGreeting())}
    >
      <EmptyContent iconName="forum" text={i18n.t('bexa_message')} />
    </ListFrame>
  );
}
