import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import { getPersistor } from '#/core/store/store';
import { answerSelector, type ExamAttachment, saveAttachment, sendExamVideo } from '#/modules/learning';

import { startStore } from '../../../../tests/unit/runningStore';
import { ExamCameraPreviewScreen } from './ExamCameraPreviewScreen';

const VIDEO = 'file:///recording.mov';

let now = performance.now();
jest.spyOn(performance, 'now').mockImplementation(() => now);

/** Previews a recording for answer 3. */
const preview = async (answerId: number, attachment: ExamAttachment) => {
  const { store, sent } = startStore();
  await getPersistor()?.restored;
  store.dispatch(saveAttachment(2, answerId, 'video', attachment));
  const route = { params: { trainingId: 1, stepId: 2, answerId: 3, video: VIDEO } };
  render(
    <Provider store={store}>
      <ExamCameraPreviewScreen {...({ route } as ScreenProps<'ExamCameraPreview'>)} />
    </Provider>,
  );
  await act(async () => {});
  return { sent, stored: () => answerSelector(store.getState(), 2, answerId)?.video };
};

it.each([
  ['forgets one whose upload failed', { isLoading: false, uri: VIDEO }, false],
  ['leaves a running upload alone', { isLoading: true, uri: VIDEO }, true],
  ['leaves an attached video alone', { uri: VIDEO, name: 'answer.mov', fileId: 7 }, true],
])('a new recording %s', async (_case, attachment, isKept) => {
  const { stored } = await preview(3, attachment);
  now += 500;
  fireEvent.press(screen.getByText('NEW RECORDING'));
  expect(stored()).toEqual(isKept ? attachment : undefined);
});

it('can be sent while the video of another answer uploads', async () => {
  const { sent } = await preview(4, { isLoading: true, uri: 'file:///other.mov' });
  now += 500;
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sent(sendExamVideo)).toHaveLength(1);
});

it('is neither deleted nor sent by a second tap on "Stop"', async () => {
  const { sent, stored } = await preview(3, { uri: VIDEO });
  now += 499;
  fireEvent.press(screen.getByText('NEW RECORDING'));
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect([sent(sendExamVideo), stored()]).toEqual([[], { uri: VIDEO }]);
});
