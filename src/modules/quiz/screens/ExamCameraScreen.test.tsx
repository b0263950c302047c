import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';

import { NavigationService } from '#/core/navigation/NavigationService';
import { permissions } from '#/core/services/Permissions';
import { answerSelector, type ExamAttachment, saveAttachment } from '#/modules/learning';

import { renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';

startTestSandbox();

const exam = { trainingId: 113, stepId: 11303, answerId: 1130301 };
const RECORDING = 'file:///recording.mp4';
const UPLOADED: ExamAttachment = { uri: 'file:///earlier.mp4', name: 'earlier.mp4', fileId: 7 };

let now = performance.now();
jest.spyOn(performance, 'now').mockImplementation(() => now);

const record = async () => {
  let end = () => {};
  const recording = new Promise<{ uri: string }>(resolve => (end = () => resolve({ uri: RECORDING })));
  const stop = jest.spyOn(CameraView.prototype, 'stopRecording').mockImplementation(end);
  jest.spyOn(CameraView.prototype, 'recordAsync').mockReturnValue(recording);
  jest.spyOn(permissions, 'requestRecordVideoPermission').mockResolvedValue(true);
  const { store, currentRoute } = await renderScreen('ExamCamera', exam);
  const button = await screen.findByRole('button', { name: 'Video recording' });
  now += 500;
  fireEvent.press(button);
  await screen.findByRole('button', { name: 'Finish' });
  const { stepId, answerId } = exam;
  return {
    currentRoute,
    end,
    stop,
    attach: (video: ExamAttachment) => store.dispatch(saveAttachment(stepId, answerId, 'video', video)),
    attached: () => answerSelector(store.getState(), stepId, answerId)?.video,
  };
};

it.each<[string, ExamAttachment | undefined, ExamAttachment]>([
  ['keeps it', undefined, { uri: RECORDING }],
  ['leaves an uploaded one attached', UPLOADED, UPLOADED],
])('Back ends a recording, and from its preview %s', async (_case, earlier, kept) => {
  const { currentRoute, attach, attached } = await record();
  if (earlier) act(() => void attach(earlier));
  act(() => NavigationService.goBack());
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'ExamCameraPreview', params: { video: RECORDING } }),
  );
  act(() => NavigationService.goBack());
  await waitFor(() => expect(currentRoute()?.name).not.toMatch(/^ExamCamera/));
  expect(attached()).toEqual(kept);
});

it('keeps a recording that ends because a notification was opened', async () => {
  const { currentRoute, end, attached } = await record();
  act(() => NavigationService.resetToMainAndNavigate('UpcomingSessions'));
  end();
  await waitFor(() => expect(attached()).toEqual({ uri: RECORDING }));
  expect(currentRoute()?.name).toBe('UpcomingSessions');
});

it('does not take a second tap on the red button for its end', async () => {
  const { stop } = await record();
  stop.mockClear();
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Finish' }));
  press();
  expect(stop).not.toHaveBeenCalled();
  now += 500;
  press();
  expect(stop).toHaveBeenCalledTimes(1);
  await screen.findByText('NEW RECORDING');
});
