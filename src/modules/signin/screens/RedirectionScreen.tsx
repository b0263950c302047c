import { useEffect } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { runChecksOnLogin } from '#/core/session/authActions';
import { useAppDispatch } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { Loader } from '#/kit/feedback/Loader';

/** The first screen after every sign-in and launch. Runs the post-sign-in checks. */
export function RedirectionScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(runChecksOnLogin());
  }, [dispatch]);

  return (
    <>
      <HiddenTitle title={i18n.t('connection')} />
      <Loader />
    </>
  );
}
