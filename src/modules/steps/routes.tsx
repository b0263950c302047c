import type { Routes } from '#/core/navigation/routeConfig';

import {
  AudioAttachmentScreen,
  DocumentAttachmentScreen,
  VideoAttachmentScreen,
} from './screens/AttachmentScreens';
import { TrainingStepScreen } from './screens/TrainingStepScreen';

export const stepsRoutes = {
  Step: { getComponent: () => TrainingStepScreen, options: { animation: 'none' } },
  VideoAttachment: { getComponent: () => VideoAttachmentScreen },
  AudioAttachment: { getComponent: () => AudioAttachmentScreen },
  DocumentAttachment: { getComponent: () => DocumentAttachmentScreen },
} satisfies Routes;
