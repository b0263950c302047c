import { colors } from '#/core/colors';

import {
  getDownloadIconColor,
  getOriginalQuestions,
  getStepEndpoint,
  getStepIcon,
  getStepIdFromProps,
  getStepIllustration,
  getStepSubtitle,
  getStepTypeName,
  getValidateEndPoint,
  isStepDownloadable,
} from './stepUtils';

it.each([
  ['text', false, '/step_text/42?visualization=true', ''],
  ['scorm', true, '/scormitems/getScormDetails/42', ''],
  ['screencast_omatic', true, '/step_screencast_omatic/42/true', ''],
  ['quiz', undefined, '/step_quiz/42?visualization=true&correction=true', '/step_quiz/validateQuiz/42'],
  ['exam', false, '/step_quiz/42?visualization=true&correction=false', '/step_quiz/validateQuiz/42'],
  ['survey', false, '/step_survey/42?visualization=true&correction=false', '/step_survey/validateSurvey/42'],
  ['randomquiz', false, '/step_randomquiz/42?visualization=true', '/step_randomquiz/validateQuiz/42'],
  ['ubicast', true, '', ''],
  ['hologram', true, '', ''],
])('requests a "%s" step (correction: %s) from "%s"', (type, correction, content, validation) => {
  expect(getStepEndpoint(42, type, correction)).toBe(content);
  expect(getValidateEndPoint(42, type)).toBe(validation);
});

it.each([
  ['quiz_varnel', 'Quiz (QVRM)', 'quiz', true],
  ['LtiProvider', '', 'goodhabitz', false],
  ['hologram', '', undefined, false],
])('presents a step "%s" as "%s"', (type, name, icon, isIllustrated) => {
  expect([getStepTypeName(type), getStepIcon(type)]).toEqual([name, icon]);
  expect(getStepIllustration(type) !== undefined).toBe(isIllustrated);
});

it.each([
  ['survey', undefined, true],
  ['video', 'Upload', true],
  ['video', 'embed', false],
  ['document', undefined, false],
  ['scorm', 'SCORM2004', true],
  ['scorm', 'tincan', true],
  ['scorm', null, true],
  ['scorm', 'TINCAN', false],
  ['scorm', 'AICC', false],
  ['scorm', undefined, false],
  ['exam', 'upload', false],
  ['hologram', 'upload', false],
])('knows whether a "%s" step of "%s" is downloadable', (type, uploadType, expected) => {
  expect(isStepDownloadable({ type, uploadType })).toBe(expected);
});

it('colours the download icon by state, unless there is nothing to download', () => {
  expect(getDownloadIconColor(false, 'terminated')).toBe(colors.catskillWhite);
  expect(getDownloadIconColor(true, 'terminated')).toBe(colors.green);
  expect(getDownloadIconColor(true, 'in_progress')).toBe(colors.baliHaiGrey);
});

it.each([
  ['exam', 'pending', undefined, 'Pending correction'],
  ['quiz', 'pending', 80, 'In progress'],
  ['quiz', 'failed', 0, 'Score 0%'],
  ['text', 'success', undefined, 'Completed'],
  ['text', 'notaccessible', undefined, 'To do'],
  ['text', 'locked', undefined, 'Locked'],
  ['text', 'archived', undefined, undefined],
])('describes a "%s" step that is "%s" with score %s as "%s"', (type, status, score, subtitle) => {
  expect(getStepSubtitle({ type, status, score })).toBe(subtitle);
  expect(getStepSubtitle({ type, status, score }, true)).toBe('Sync in Progress');
});

it("prefers the route's step id to the prop", () => {
  expect(getStepIdFromProps({ route: { params: { stepId: 4 } }, stepId: 5 })).toBe(4);
  expect(getStepIdFromProps({ route: { params: { trainingId: 4 } }, stepId: 5 })).toBe(5);
});

it('returns the questions without their corrections', () => {
  expect(getOriginalQuestions({ questions: ['corrected'], originalQuestions: ['open'] })).toEqual(['open']);
  expect(getOriginalQuestions({ questions: ['open'] })).toEqual(['open']);
});

it.each([1, 'true', null])('greys out the download icon when downloadable is %p', isDownloadable => {
  expect(getDownloadIconColor(isDownloadable, 'terminated')).toBe(colors.catskillWhite);
});
