import type { Routes } from '#/core/navigation/routeConfig';
import { WITHOUT_ANIMATION } from '#/kit/headers/screenOptions';

import { ExamCameraPreviewScreen } from './screens/ExamCameraPreviewScreen';
import { ExamCameraScreen } from './screens/ExamCameraScreen';
import { QuestionsScreen } from './screens/QuestionsScreen';

export const quizRoutes = {
  Questions: { getComponent: () => QuestionsScreen, options: { headerShown: false, ...WITHOUT_ANIMATION } },
  ExamCamera: { getComponent: () => ExamCameraScreen, options: { gestureEnabled: false } },
  ExamCameraPreview: { getComponent: () => ExamCameraPreviewScreen, options: { gestureEnabled: false } },
} satisfies Routes;
