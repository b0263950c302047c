import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, Image, Keyboard } from 'react-native';
import { Provider } from 'react-redux';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import * as card from '#/kit/questions/QuestionCard';
import {
  answerSelector,
  displayOverlaySwipeAction,
  type QuizQuestion,
  saveAttachment,
  storeStep,
  validateQuestions,
} from '#/modules/learning';
import { alerts } from '#/platform/alerts';
import { appState } from '#/platform/appState';
import { files } from '#/platform/files';

import { startStore } from '../../../../tests/unit/runningStore';
import * as layout from '../questions/QuestionLayout';
import { examSagas } from '../sagas';
import { QuestionsScreen } from './QuestionsScreen';

const STEP_ID = 2;

const open = (questions: Partial<QuizQuestion>[], params: object = {}) => {
  const { store, sent } = startStore(examSagas);
  const numbered = questions.map(
    (fields, index) =>
      ({ questionId: index + 1, questionanswerId: index + 1, idStep: STEP_ID, ...fields }) as QuizQuestion,
  );
  store.dispatch(storeStep(STEP_ID, { prev: null, next: null }, { kind: 'questions', questions: numbered }));
  store.dispatch(displayOverlaySwipeAction(false));
  const route = {
    params: { trainingId: 1, stepId: STEP_ID, stepType: 'exam', state: 'in_progress', ...params },
  };
  const removalListeners = new Set<(event: object) => void>();
  const navigation = {
    addListener(_event: string, listener: (event: object) => void) {
      removalListeners.add(listener);
      return () => removalListeners.delete(listener);
    },
  };
  const mount = () =>
    render(
      <Provider store={store}>
        <QuestionsScreen {...({ route, navigation } as unknown as ScreenProps<'Questions'>)} />
      </Provider>,
    );
  mount();
  const leave = (type: string) => {
    act(() => removalListeners.forEach(listener => listener({ data: { action: { type } } })));
    screen.unmount();
  };
  return { store, mount, leave, sendings: () => sent(validateQuestions) };
};

const many = (count: number, question: Partial<QuizQuestion>) =>
  Array.from({ length: count }, () => question);
const jumpTo = (number: number) => fireEvent.press(screen.getByRole('tab', { name: String(number) }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(appState, 'current').mockReturnValue('active');
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it('renders only the answered card of a hundred again', () => {
  const frames = jest.spyOn(card, 'QuestionCard');
  const views = jest.spyOn(layout, 'QuestionLayout');
  open(many(100, { questionType: 'yesno' }));
  expect(frames).toHaveBeenCalled();
  frames.mockClear();
  views.mockClear();

  fireEvent.press(screen.getAllByRole('radio', { name: 'RIGHT' })[1]!);
  expect(frames).not.toHaveBeenCalled();
  expect(views.mock.calls.map(([{ content }]) => content.questionId)).toEqual([2]);
});

it('fits the cards into the window, which is narrower than the screen in split screen', () => {
  const sizes = { screen: Dimensions.get('screen'), window: Dimensions.get('window') };
  Dimensions.set({ ...sizes, window: { ...sizes.window, width: 300 } });
  const frames = jest.spyOn(card, 'QuestionCard');
  open(many(1, { questionType: 'yesno' }));
  expect(frames.mock.lastCall?.[0].width).toBe(270);
  act(() => Dimensions.set(sizes));
});

it('closes the keyboard, which would cover a tip', () => {
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  open([{ questionType: 'fillintheblanks', questionBits: ['a', 'b'], questionTips: ['A tip'] }]);
  fireEvent.press(screen.getByRole('button', { name: 'Information 1' }));
  expect(closeKeyboard).toHaveBeenCalled();
});

it('closes the keyboard and brings back the answers of cards that were unmounted', () => {
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  const { store } = open([
    { questionType: 'openchoice' },
    { questionType: 'fillintheblanks', questionBits: ['a', 'b', 'c'] },
    ...many(6, { questionType: 'yesno' }),
  ]);
  fireEvent.changeText(screen.getByLabelText('Write your answer in the box below'), 'My answer ');
  fireEvent.changeText(screen.getByLabelText('Fill in the blanks 1'), 'first');
  jumpTo(8);
  expect(closeKeyboard).toHaveBeenCalledTimes(1);
  expect(screen.queryByDisplayValue('first')).toBeNull();

  jumpTo(1);
  expect(screen.getByDisplayValue('My answer')).toBeTruthy();
  fireEvent.changeText(screen.getByLabelText('Fill in the blanks 2'), 'second');
  expect(answerSelector(store.getState(), STEP_ID, 2)?.value).toEqual({ 0: 'first', 1: 'second' });
});

it('straightens the quotes that iOS types into a blank, which would make it wrong', () => {
  const { store } = open([{ questionType: 'fillintheblanks', questionBits: ['a', 'b'] }]);
  fireEvent.changeText(screen.getByLabelText('Fill in the blanks 1'), 'l’eau');
  expect(answerSelector(store.getState(), STEP_ID, 1)?.value).toEqual({ 0: "l'eau" });
});

it.each([
  [true, 'ExamCameraPreview'],
  [false, 'ExamCamera'],
])('opens an unsent recording if its file is still there (%s)', async (isThere, name) => {
  jest.spyOn(files, 'exists').mockResolvedValue(isThere);
  const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation();
  const { store } = open([{ questionType: 'openchoice' }]);
  act(() => void store.dispatch(saveAttachment(STEP_ID, 1, 'video', { uri: 'file:///recording.mp4' })));
  fireEvent.press(screen.getByText(/^Record video/));
  await act(async () => {});
  expect(navigate).toHaveBeenCalledWith(name, expect.objectContaining({ answerId: 1 }));
});

it('names the empty gaps of a text for screen readers', () => {
  open([{ questionType: 'dragthewords', questionBits: ['a', 'b', 'c'] }]);
  expect(screen.getAllByText(/Missing answer/).map(({ props }) => props.children)).toEqual([
    'Missing answer 1',
    'Missing answer 2',
  ]);
});

it('waits for an upload before it lets the learner send, but not at a time-out', () => {
  const { store, sendings } = open([{ questionType: 'openchoice' }], { duration: 1 });
  act(() => void store.dispatch(saveAttachment(STEP_ID, 1, 'document', { isLoading: true })));
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sendings()).toHaveLength(0);

  act(() => jest.advanceTimersByTime(120_000));
  expect(sendings()).toMatchObject([validateQuestions(1, STEP_ID, 'exam', 61)]);
});

it('times an attempt by a clock that does not jump when the phone corrects its time', () => {
  const { sendings } = open(many(1, { questionType: 'yesno' }));
  jest.setSystemTime(Date.now() - 300_000);
  act(() => jest.advanceTimersByTime(3000));
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sendings()).toMatchObject([validateQuestions(1, STEP_ID, 'exam', 3)]);
});

it('goes on with the time that was left when the app ended, in the background or not', () => {
  const subscribe = jest.spyOn(appState, 'subscribe');
  const { mount, sendings } = open(many(1, { questionType: 'yesno' }), { duration: 1 });
  act(() => jest.advanceTimersByTime(13_000));
  act(() => subscribe.mock.calls.forEach(([follow]) => follow('background')));
  screen.unmount();
  mount();
  expect(screen.getByRole('timer')).toHaveTextContent('00:47');
  act(() => jest.advanceTimersByTime(8000));
  screen.unmount();
  mount();
  expect(screen.getByRole('timer')).toHaveTextContent('00:40');
  act(() => jest.advanceTimersByTime(41_000));
  expect(sendings()).toMatchObject([validateQuestions(1, STEP_ID, 'exam', 61)]);
});

it.each([
  ['GO_BACK', undefined],
  ['POP', undefined],
  ['RESET', 47],
])('after %s, stores %s as the time left', (action, secondsLeft) => {
  const { store, leave } = open(many(1, { questionType: 'yesno' }), { duration: 1 });
  act(() => jest.advanceTimersByTime(13_000));
  leave(action);
  expect(store.getState().steps.items[STEP_ID]?.secondsLeft).toBe(secondsLeft);
});

it('does not require an answer to a question that is not supported or has no image', () => {
  const { sendings } = open([
    { questionType: 'other', questionanswerMandatory: 1 },
    { questionType: 'imagehotspot', questionImage: JSON.parse('false'), questionanswerMandatory: 1 },
  ]);
  expect(screen.getByText(/not supported yet/)).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sendings()).toHaveLength(1);
});

it('closes the alert about a required question when the time runs out', () => {
  const show = jest.spyOn(alerts, 'show').mockImplementation();
  const close = jest.spyOn(alerts, 'close');
  const { sendings } = open([{ questionType: 'yesno', questionanswerMandatory: 1 }], { duration: 1 });
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(show).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(61_000));
  expect(close.mock.calls).toEqual(show.mock.calls);
  expect(sendings()).toHaveLength(1);
});

it('does not require an answer while the image of a hotspot question fails to load', () => {
  const show = jest.spyOn(alerts, 'show').mockImplementation();
  const load = jest.spyOn(Image, 'getSize').mockImplementation((_uri, _succeed, fail) => fail?.(new Error()));
  const { sendings } = open([
    { questionType: 'imagehotspot', questionImage: 'a.png', answerNumber: 1, questionanswerMandatory: 1 },
  ]);
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(sendings()).toHaveLength(1);

  load.mockImplementation((_uri, succeed) => succeed?.(300, 200));
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect([sendings().length, show.mock.calls.length]).toEqual([1, 1]);
});

it('places hotspots with a screen reader', () => {
  jest.spyOn(Image, 'getSize').mockImplementation((_uri, succeed) => succeed?.(300, 200));
  const { store } = open([{ questionType: 'imagehotspot', questionImage: 'a.png', answerNumber: 3 }]);
  const image = screen.getByRole('img', { name: /hotspots/ });
  const perform = (label: string) => {
    const { name } = image.props.accessibilityActions.find(
      (action: { label: string }) => action.label === label,
    );
    fireEvent(image, 'accessibilityAction', { nativeEvent: { actionName: name } });
  };
  const tapWithTalkBack = () => fireEvent.press(image, { nativeEvent: {} });
  const tapWithVoiceOver = () => fireEvent(image, 'accessibilityTap');

  tapWithTalkBack();
  for (const label of ['→', '↓', '→', '↑', '←']) perform(label);
  tapWithTalkBack();
  perform('↑');
  tapWithVoiceOver();
  expect(answerSelector(store.getState(), STEP_ID, 1)?.value).toEqual([
    { x: 0.5, y: 0.5 },
    { x: 0.6, y: 0.5 },
    { x: 0.6, y: 0.4 },
  ]);
});

it('keeps a way back, and no countdown, when there are no questions', () => {
  open([], { duration: 1 });
  expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy();
  expect(screen.queryByText('01:00')).toBeNull();
});

it("shows the learner's text and the mark as text, and the correction as HTML", () => {
  const question = { responseuser: '<b>mine</b>', mark: '<i>0', correction: '<b>Better</b>', commentary: '' };
  open([{ questionType: 'openchoice', ...question }], { state: 'user' });
  for (const text of ['<b>mine</b>', '<i>0/20', 'Better']) expect(screen.getByText(text)).toBeTruthy();
  expect(screen.queryByText('Comment')).toBeNull();
});

it('shows the accepted answers of a blank, whether they are a list, an object or a text', () => {
  const correctAnswers = [['a', 'b', 'c'], { 1: 'd', 2: 'e' }, 'f'];
  const questionBits = ['', '', '', ''];
  open([{ questionType: 'fillintheblanks', questionBits, correctAnswers }], { state: 'user' });
  for (const text of ['a/b', 'd/e', 'f']) expect(screen.getByText(text)).toBeTruthy();
});
