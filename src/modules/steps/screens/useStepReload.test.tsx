import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';

const sandbox = startTestSandbox();

const findPages = () => screen.UNSAFE_root.findAll(({ type }) => String(type) === 'WebView');
const findPage = async () => {
  await waitFor(() => expect(findPages()).toHaveLength(1), { timeout: 10_000 });
  return findPages()[0]!;
};
const countFetches = () => sandbox.control.requests('/trainings/Training/getTrainingViewStepDetails').length;

it.each([
  ['document', { trainingId: 119, stepId: 11901, stepType: 'document' }],
  ['SCORM package', { trainingId: 110, stepId: 11001, stepType: 'scorm' }],
])('fetches the step of an ended %s again, and offers to retry if it ends again', async (_type, params) => {
  await renderScreen('Step', params);
  const first = await findPage();
  await act(async () => first.props.onContentProcessDidTerminate());
  expect(findPages()).toHaveLength(0);
  const second = await findPage();
  expect(countFetches()).toBe(2);

  await act(async () => second.props.onContentProcessDidTerminate());
  await screen.findByText(/Something went wrong/);
  expect(findPages()).toHaveLength(0);
  expect(countFetches()).toBe(2);
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  await findPage();
});

it('keeps a comment that is being written', async () => {
  await renderScreen('Step', { trainingId: 119, stepId: 11901, stepType: 'document' });
  const page = await findPage();
  fireEvent.press(screen.getByRole('button', { name: 'Comments' }));
  fireEvent.press(await screen.findByRole('button', { name: 'Write a comment' }));
  fireEvent.changeText(screen.getByPlaceholderText('Write a comment'), 'Thanks');
  await act(async () => page.props.onContentProcessDidTerminate());
  expect(findPages()).toHaveLength(0);
  await findPage();
  expect(screen.getByDisplayValue('Thanks')).toBeOnTheScreen();
});
