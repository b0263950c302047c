import { Loader } from '#/kit/feedback/Loader';

/** Shown while the application starts. */
export const ReconnectionScreen = () => <Loader />;
