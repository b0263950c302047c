import { configureStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps, PropsWithChildren, ReactElement } from 'react';
import { Provider } from 'react-redux';

import { appCustomization } from '#/core/config/appCustomization';
import { illustrations } from '#/images/images';
import { customizationReducer } from '#/kit/theme/customization';

import { Card } from './Card';
import { ListCard } from './ListCard';
import { ResultsCard } from './ResultsCard';
import { TrainingStatsRow } from './TrainingStatsRow';

const store = configureStore({
  reducer: {
    customization: customizationReducer,
    media: () => ({ images: { home: {}, news: {} }, videos: {} }),
  },
});
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
const show = (element: ReactElement) => render(element, { wrapper });
const hasIcon = (name: string) => screen.UNSAFE_queryAllByProps({ name }).length > 0;

it('shows "see more" only on a pressable card', () => {
  show(<Card title="Objectives" />);
  expect(screen.queryByText('SEE MORE')).toBeNull();
  const onPress = jest.fn();
  show(<Card title="Objectives" onPress={onPress} />);
  fireEvent.press(screen.getByText('SEE MORE'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

describe('ListCard', () => {
  const showCard = (props: Partial<ComponentProps<typeof ListCard>>) =>
    show(<ListCard title="Selling" subtitle="E-learning" {...props} />);

  it('renders each row type, and an unknown type as icon and text', () => {
    const newRow: object = { type: 'NEW' };
    showCard({
      data: [
        { type: 'PROGRESS', data: [{ progress: 65 }, { title: 'Score', progress: 20 }] },
        { type: 'INFOS', infos: [{ iconName: 'user', text: '128', label: '128 participants' }] },
        { ...newRow, iconName: 'place', text: 'Lisbon' },
      ],
    });
    for (const name of ['Progress: 65%', 'Score: 20%', '128 participants']) {
      expect(screen.getByLabelText(name)).toBeTruthy();
    }
    expect(screen.queryByText('65%')).toBeNull();
    expect(screen.getByText('128')).toBeTruthy();
    expect(screen.getByText('Lisbon')).toBeTruthy();
  });

  it('shows percentages on request', () => {
    showCard({
      data: [{ type: 'PROGRESS', data: [{ progress: 65 }] }],
      options: { displayProgressText: true },
    });
    expect(screen.getByText('65%', { includeHiddenElements: true })).toBeTruthy();
  });

  it('is locked while it is disabled', () => {
    const onPress = jest.fn();
    showCard({ onPress });
    expect(hasIcon('lock-line')).toBe(false);
    showCard({ onPress, disabled: true });
    fireEvent.press(screen.getByText(/Selling/));
    expect(onPress).not.toHaveBeenCalled();
    expect(hasIcon('lock-line')).toBe(true);
  });

  it.each([
    [{}, true],
    [{ imageUri: 'https://pictures.example/a.png' }, false],
    [{ imageSource: illustrations.school }, true],
    [{ imageSource: illustrations.school, removePlaceholderImage: true }, false],
    [{ removePlaceholderImage: true }, false],
    [{ removeHeader: true }, false],
  ])('with %j, shows the placeholder: %s', (props, isShown) => {
    showCard(props);
    expect(hasIcon('school')).toBe(isShown);
  });
});

it('shows only the counters that the build enables', () => {
  const texts = { nbRegisteredText: '128 people', durationText: '2 h', nbCommentsText: '12 comments' };
  jest.replaceProperty(appCustomization.modules.training, 'displayComments', false);
  show(<TrainingStatsRow {...texts} />);
  expect(screen.getByText('128 people')).toBeTruthy();
  expect(screen.queryByText('12 comments')).toBeNull();
  jest.restoreAllMocks();
});

it('names a corrected question with its verdict, if it has one', () => {
  const questions = [true, false, null].map((isAnswerRight, questionId) => ({ questionId, isAnswerRight }));
  show(<ResultsCard data={[]} questions={questions} />);
  expect(screen.getAllByRole('button').map(row => row.props.accessibilityLabel)).toEqual([
    'Question 1, RIGHT',
    'Question 2, WRONG',
    'Question 3',
  ]);
});
