import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef, type PropsWithChildren, type ReactElement } from 'react';
import { ScrollView, Text, TextInput, View } from 'react-native';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { EventBus } from '#/core/services/EventBus';
import { customizationReducer } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { layOutWindow } from '../../../tests/unit/layOutWindow';

import { BottomSheet, type BottomSheetHandle } from './BottomSheet';
import { BottomSheetBox } from './BottomSheetBox';
import { InfoBanner } from './InfoBanner';
import { ModalLayer } from './ModalLayer';
import { PopupDialog } from './PopupDialog';

const store = configureStore({ reducer: { customization: customizationReducer } });
const screenMetrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, left: 0, right: 0, bottom: 34 },
};
const wrapper = ({ children }: PropsWithChildren) => (
  <SafeAreaProvider initialMetrics={screenMetrics}>
    <Provider store={store}>{children}</Provider>
  </SafeAreaProvider>
);
const show = (element: ReactElement) => render(element, { wrapper });
const pass = (time: number) => act(() => void jest.advanceTimersByTime(time));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('BottomSheetBox', () => {
  const onHide = jest.fn();
  const listener = EventBus.subscribe('on-hide-bottom-sheet-actions', onHide);
  beforeEach(() => onHide.mockClear());
  afterAll(() => EventBus.remove(listener));

  const open = (props: ComponentProps<typeof BottomSheetBox>) => {
    const sheet = createRef<BottomSheetHandle>();
    show(<BottomSheetBox ref={sheet} {...props} />);
    pass(1000);
    act(() => sheet.current?.show());
  };

  it.each([
    [{ actions: [{ height: 80 }, { title: 'A' }, { title: 'B' }] }, 28 + 180 + metrics.GRIDx6 + 34],
    [{ useSafeArea: false }, 28 + 50 + metrics.GRIDx6],
    [{ renderCustomContent: () => null, customPanelHeight: 290 }, 290],
  ])('has the right height for %j', (props, height) => {
    open(props);
    expect(screen.UNSAFE_getByType(BottomSheet).props.height).toBe(height);
  });

  it('has a name for screen readers', () => {
    open({});
    expect(screen.getByLabelText('Choose').props.role).toBe('dialog');
  });

  it('closes on a press and runs the action a moment later', () => {
    const onPress = jest.fn();
    open({ actions: [{ title: 'Share', onPress }] });
    fireEvent.press(screen.getByText('Share'));
    expect([onHide.mock.calls.length, onPress.mock.calls.length]).toEqual([1, 0]);
    pass(100);
    expect(onPress).toHaveBeenCalledTimes(1);
    pass(1000);
    expect(screen.queryByText('Share')).toBeNull();
  });

  it('runs an action once for a double tap', () => {
    const onPress = jest.fn();
    open({ actions: [{ title: 'Delete', onPress, keepVisibleByPressing: true }] });
    fireEvent.press(screen.getByText('Delete'));
    pass(50);
    fireEvent.press(screen.getByText('Delete'));
    pass(1000);
    expect(onPress).toHaveBeenCalledTimes(1);
  });

  it('stays open for an action that asks for it, and ignores a row without an action', () => {
    const onPress = jest.fn();
    open({ actions: [{ title: 'React', onPress, keepVisibleByPressing: true }, { title: 'Plain' }] });
    fireEvent.press(screen.getByText('Plain'));
    fireEvent.press(screen.getByText('React'));
    pass(1000);
    expect(onPress).toHaveBeenCalledTimes(1);
    expect(onHide).not.toHaveBeenCalled();
    expect(screen.getByText('React')).toBeTruthy();
  });

  it.each([
    ['past its middle', { translationY: 200 }, 1],
    ['a little way', { translationY: 30 }, 0],
    ['with a flick', { translationY: 30, velocityY: 1500 }, 1],
  ])('closes or stays open when dragged down %s', (_, movement, closings) => {
    open({ renderCustomContent: () => null, customPanelHeight: 290 });
    pass(1000);
    act(() => fireGestureHandler(getByGestureTestId('handle'), [{ translationY: 0 }, movement]));
    pass(0);
    expect(onHide).toHaveBeenCalledTimes(closings);
  });

  it('closes although it is touched meanwhile', () => {
    open({ renderCustomContent: () => <Text>Reactions</Text>, customPanelHeight: 290 });
    pass(1000);
    fireEvent.press(screen.getByTestId('overlay'));
    pass(100);
    act(() => fireGestureHandler(getByGestureTestId('handle'), [{ translationY: 0 }, { translationY: -10 }]));
    pass(1000);
    expect(screen.queryByText('Reactions')).toBeNull();
  });

  it('stays open when it is shown right after it mounts', () => {
    const sheet = createRef<BottomSheetHandle>();
    show(<BottomSheetBox ref={sheet} />);
    act(() => sheet.current?.show());
    expect(screen.getByText('No action available')).toBeTruthy();
    pass(1000);
    expect(onHide).not.toHaveBeenCalled();
  });
});

describe('PopupDialog', () => {
  const onDismiss = jest.fn();
  const onDismissed = jest.fn();
  beforeEach(() => [onDismiss, onDismissed].forEach(mock => mock.mockClear()));

  const getDialog = (props?: Partial<ComponentProps<typeof PopupDialog>>) => (
    <PopupDialog show title="Filters" onDismiss={onDismiss} onDismissed={onDismissed} {...props}>
      <Text>Body</Text>
    </PopupDialog>
  );
  const pressBeside = () => fireEvent.press(screen.getByTestId('overlay'));

  it('leaves closing to the parent when its close button is pressed', () => {
    const { rerender } = show(getDialog());
    // Otherwise VoiceOver would read the screen behind it.
    expect(screen.UNSAFE_getByType(ModalLayer).findByType(View).props.accessibilityViewIsModal).toBe(true);
    fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    pass(1000);
    expect(onDismiss).toHaveBeenCalledTimes(1);
    expect(screen.getByText('Body')).toBeTruthy();

    rerender(getDialog({ show: false }));
    expect(onDismissed).not.toHaveBeenCalled();
    pass(1000);
    expect(onDismissed).toHaveBeenCalledTimes(1);
    expect(screen.queryByText('Body')).toBeNull();
  });

  it('scrolls to the field in use when the keyboard takes its room', () => {
    const field = { measureLayout: jest.fn((_content, report) => report(0, 300, 350, 40)) };
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(field as never);
    const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo');
    show(getDialog());
    const body = screen.UNSAFE_getByType(ScrollView);
    const resize = (height: number) => fireEvent(body, 'layout', { nativeEvent: { layout: { height } } });
    resize(600);
    scrollTo.mockClear();
    resize(250);
    resize(600);
    expect(scrollTo.mock.calls).toEqual([[{ y: 300 - metrics.GRIDx4, animated: false }]]);
    jest.restoreAllMocks();
  });

  it('keeps clear of the status bar, but not a second time below a header', async () => {
    const getTitleTop = async (headerHeight: number) => {
      const page = <View style={{ flex: 1, marginTop: headerHeight }}>{getDialog()}</View>;
      const { unmount } = show(page);
      const find = await layOutWindow(390, 844, screenMetrics.insets);
      const [title] = find(({ props }) => props.role === 'heading');
      unmount();
      return title!.top;
    };
    expect((await getTitleTop(100)) - (await getTitleTop(0))).toBe(100 - screenMetrics.insets.top);
  });

  it('closes on a backdrop press unless disabled, and can reopen', () => {
    const { rerender } = show(getDialog({ dismissOnTouchOutside: false }));
    pressBeside();
    pass(1000);
    expect(screen.getByText('Body')).toBeTruthy();

    rerender(getDialog());
    pressBeside();
    pass(1000);
    expect([onDismiss.mock.calls.length, onDismissed.mock.calls.length]).toEqual([0, 1]);
    expect(screen.queryByText('Body')).toBeNull();

    rerender(getDialog({ show: false }));
    rerender(getDialog());
    expect(screen.getByText('Body')).toBeTruthy();
  });
});

it('keeps a closed banner closed', () => {
  const onDismiss = jest.fn();
  const { rerender } = show(<InfoBanner text="Hold a card" onDismiss={onDismiss} />);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  rerender(<InfoBanner text="Hold another card" onDismiss={onDismiss} />);
  expect(screen.queryByText('Hold another card')).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
