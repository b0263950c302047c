import { useEffect } from 'react';

import { runChecksOnLogin } from '#/core/session/authActions';
import { useAppDispatch } from '#/core/store/hooks';
import { Loader } from '#/kit/feedback/Loader';

/** The first thing after every sign-in and start: what does the platform ask of the learner before the rest? */
export function RedirectionScreen() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(runChecksOnLogin());
  }, [dispatch]);

  return <Loader />;
}
