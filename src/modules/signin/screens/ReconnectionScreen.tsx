import { Loader } from '#/kit/feedback/Loader';

/** Shown while the app starts. */
export const ReconnectionScreen = () => <Loader />;
