import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Step', label: 'text', params: { trainingId: 101, stepId: 10104, stepType: 'text' } },
  { route: 'VideoAttachment', params: { url: 'https://example.com/answer.mp4' } },
  { route: 'AudioAttachment', params: { url: 'https://example.com/answer.mp3' } },
  { route: 'DocumentAttachment', params: { boxId: '1' } },
];
