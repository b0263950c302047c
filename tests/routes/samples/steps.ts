/*
 * Samples of one step for each of several step types, and of the three kinds of attachment.
 */
import type { RouteSample } from '../types';

/**
 * The training's id is the step's without its last two digits: 10104 belongs to training 101. The
 * label holds type and id, which keeps the titles apart.
 */
const step = (stepType: string, stepId: number, shows?: string | RegExp): RouteSample => ({
  route: 'Step',
  label: `${stepType} ${stepId}`,
  params: { trainingId: Math.floor(stepId / 100), stepId, stepType, title: 'A step' },
  shows,
});

export const samples: RouteSample[] = [
  step('text', 10104, /A heel that lifts/),
  step('video', 10802),
  step('document', 11906),
  step('webcast', 11911),
  step('h5p', 10903, /fun and interactive/),
  step('fileupload', 11202, 'stock-count.pdf'),
  step('ubicast', 11914, /not supported/),
  { route: 'VideoAttachment', params: { url: 'https://example.com/answer.mp4' } },
  { route: 'AudioAttachment', params: { url: 'https://example.com/answer.mp3' } },
  { route: 'DocumentAttachment', params: { boxId: '9001' } },
];
