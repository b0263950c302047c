import type { Routes } from '#/core/navigation/routeConfig';

import { ExamCameraPreviewScreen } from './screens/ExamCameraPreviewScreen';
import { ExamCameraScreen } from './screens/ExamCameraScreen';
import { QuestionsScreen } from './screens/QuestionsScreen';

export const quizRoutes = {
  Questions: { getComponent: () => QuestionsScreen, options: { headerShown: false, animation: 'none' } },
  ExamCamera: { getComponent: () => ExamCameraScreen, options: { gestureEnabled: false } },
  ExamCameraPreview: { getComponent: () => ExamCameraPreviewScreen, options: { gestureEnabled: false } },
} satisfies Routes;
