import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const quizRoutes = {
  Questions: { getComponent: () => PlaceholderScreen, options: { headerShown: false, animation: 'none' } },
  ExamCamera: { getComponent: () => PlaceholderScreen },
  ExamCameraPreview: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
