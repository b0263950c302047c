import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import { getPersistor } from '#/core/store/store';
import { answerSelector, type ExamAttachment, saveAttachment, sendExamVideo } from '#/modules/learning';

import { startStore } from '../../../../tests/unit/runningStore';
import { ExamCameraPreviewScreen } from './ExamCameraPreviewScreen';

const VIDEO = 'file:///recording.mov';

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
  fireEvent.press(screen.getByText('NEW RECORDING'));
  expect(stored()).toEqual(isKept ? attachment : undefined);
});

it('can be sent while the video of another answer uploads', async () => {
  const { sent } = await preview(4, { isLoading: true, uri: 'file:///other.mov' });
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sent(sendExamVideo)).toHaveLength(1);
});
