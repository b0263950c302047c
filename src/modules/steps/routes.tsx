import type { Routes } from '#/core/navigation/routeConfig';
import { WITHOUT_ANIMATION } from '#/kit/headers/screenOptions';

import {
  AudioAttachmentScreen,
  DocumentAttachmentScreen,
  VideoAttachmentScreen,
} from './screens/AttachmentScreens';
import { TrainingStepScreen } from './screens/TrainingStepScreen';

export const stepsRoutes = {
  Step: { getComponent: () => TrainingStepScreen, options: WITHOUT_ANIMATION },
  VideoAttachment: { getComponent: () => VideoAttachmentScreen },
  AudioAttachment: { getComponent: () => AudioAttachmentScreen },
  DocumentAttachment: { getComponent: () => DocumentAttachmentScreen },
} satisfies Routes;
