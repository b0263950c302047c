/*
 * Samples of quizzes, surveys and exams, and of the camera for video answers. Intros and results
 * open the `Step` route directly, while `questions` opens the step first and then one of its
 * questions.
 */
import type { RouteSample } from '../types';

const TITLE = 'Tents';

const step = (trainingId: number, stepId: number, stepType: string) => ({
  trainingId,
  stepId,
  stepType,
  title: TITLE,
});

/**
 * The question's id follows from the step's: step 10404 with number 3 gives 50,000,000 + 1,040,400
 * + 3 = 51,040,403. The number defaults to the first question.
 */
const questions = (
  label: string,
  params: ReturnType<typeof step>,
  state: string,
  shows: string,
  number = 1,
): RouteSample => ({
  route: 'Questions',
  label,
  params: { ...params, state, duration: 20, questionId: 50_000_000 + params.stepId * 100 + number },
  // Takes the same params as the sample, so that the step opened first is the one the question
  // belongs to.
  prepare: app => app.open('Step', params),
  shows,
});

const allTypes = step(104, 10404, 'quiz');
/**
 * The answer's id is the step's times 100 plus 1, without the offset that question ids have.
 */
const answer = { trainingId: 113, stepId: 11303, answerId: 1130301 };

export const samples: RouteSample[] = [
  { route: 'Step', label: 'quiz intro', params: allTypes, shows: 'You are about to start a quiz' },
  { route: 'Step', label: 'quiz results', params: step(104, 10403, 'quiz'), shows: 'Your results' },
  { route: 'Step', label: 'survey', params: step(111, 11103, 'survey'), shows: 'You answered a survey' },
  questions('first five types', allTypes, 'in_progress', 'FLYSHEET', 3),
  questions('last five types', allTypes, 'in_progress', 'Tunnel', 8),
  questions('exam', step(113, 11303, 'exam'), 'in_progress', 'Upload document'),
  questions('correction', step(104, 10403, 'quiz'), 'user', 'millimetres/mm'),
  questions('corrected pairs', step(106, 10603, 'quiz'), 'user', 'CARDBOARD'),
  questions('marked exam', step(107, 10704, 'exam'), 'user', '8/20', 4),
  questions('survey results', step(111, 11103, 'survey'), 'user', '42 Total'),
  { route: 'Questions', label: 'empty', params: { ...allTypes, state: 'in_progress' }, shows: 'TENTS' },
  { route: 'ExamCamera', params: answer },
  { route: 'ExamCameraPreview', params: { ...answer, video: 'file:///answer.mp4' }, shows: 'NEW RECORDING' },
];
