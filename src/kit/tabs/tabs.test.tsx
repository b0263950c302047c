import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { getAnimatedStyle, makeMutable } from 'react-native-reanimated';

import { direction } from '#/platform/direction';

import { show } from '../../../tests/unit/show';

import { ScreenTabView } from './ScreenTabView';
import { StepNavigationBar } from './StepNavigationBar';
import { TabBarIndicator } from './TabBarIndicator';

const routes = ['Not started', 'Ongoing', 'Finished'].map(title => ({ key: title, title }));

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it.each([
  [1.5, false, 150],
  [1.5, true, -150],
  [2.4, false, 200],
])('puts the indicator at position %s (right to left: %s) at %s', (position, rtl, translateX) => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(rtl);
  const { root } = show(
    <TabBarIndicator
      navigationState={{ index: 1, routes }}
      layoutWidth={300}
      width={100}
      getTabWidth={() => 100}
      position={makeMutable(position)}
    />,
  );
  expect(getAnimatedStyle(root)).toMatchObject({ width: 100, transform: [{ translateX }] });
});

const Screen = () => {
  const [index, setIndex] = useState(0);
  return (
    <ScreenTabView
      lazy
      navigationState={{ index, routes }}
      onIndexChange={setIndex}
      initialLayout={{ width: 400 }}
      renderScene={({ route }) => <Text>{`Scene: ${route.title}`}</Text>}
    />
  );
};

it.each([
  ['a swipe past the middle', { translationX: -250 }, 'Ongoing'],
  ['a short one', { translationX: -100 }, 'Not started'],
  ['a quick one', { translationX: -100, velocityX: -2000 }, 'Ongoing'],
  ['one out of the first tab', { translationX: 300, velocityX: 2000 }, 'Not started'],
])('after %s, shows the right tab', async (_, movement, title) => {
  show(<Screen />);
  await act(async () => fireGestureHandler(getByGestureTestId('pages'), [{ translationX: 0 }, movement]));
  expect(screen.getByRole('tab', { name: title })).toBeSelected();
});

it('mounts a lazy scene when its tab is first shown, and keeps it', () => {
  jest.useFakeTimers();
  show(<Screen />);
  const scenes = () =>
    screen.getAllByText(/^Scene/, { includeHiddenElements: true }).map(({ props }) => props.children);
  expect(scenes()).toEqual(['Scene: Not started']);
  fireEvent.press(screen.getByRole('tab', { name: 'Finished' }));
  act(() => void jest.advanceTimersByTime(1000));
  expect(scenes()).toEqual(['Scene: Not started', 'Scene: Finished']);
  expect(screen.getByRole('tab', { name: 'Finished' })).toBeSelected();
  expect(screen.queryByText('Scene: Not started')).toBeNull();
});

it('links to the previous and next step, except for the second half of a double tap', () => {
  let now = performance.now();
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  const onPreviousPress = jest.fn();
  const Steps = () => {
    const [step, setStep] = useState(1);
    const onNextPress = () => setStep(step + 1);
    const props = { onPreviousPress, onNextPress, previousDisabled: true, nextLabel: `Leave ${step}` };
    return <StepNavigationBar key={step} {...props} />;
  };
  show(<Steps />);
  const press = (text: string) => fireEvent.press(screen.getByText(text));
  for (const step of [1, 2]) {
    now += 499;
    press(`Leave ${step}`);
    now += 1;
    press('Previous');
    press(`Leave ${step}`);
  }
  expect(screen.getByText('Leave 3')).toBeOnTheScreen();
  expect(onPreviousPress).not.toHaveBeenCalled();
});
