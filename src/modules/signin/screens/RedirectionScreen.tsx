import { useEffect } from 'react';

import { runChecksOnLogin } from '#/core/session/authActions';
import { useAppDispatch } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';

/** The first screen after every sign-in and launch. Runs the post-sign-in checks. */
export function RedirectionScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(runChecksOnLogin());
  }, [dispatch]);

  return <Loader />;
}
