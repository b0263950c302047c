import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Questions', params: { trainingId: 104, stepId: 10404, stepType: 'quiz', state: 'started' } },
  { route: 'ExamCamera', params: { trainingId: 113, stepId: 11303, answerId: 1 } },
  {
    route: 'ExamCameraPreview',
    params: { video: 'file:///answer.mp4', trainingId: 113, stepId: 11303, answerId: 1 },
  },
];
