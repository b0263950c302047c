import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text } from 'react-native';

import { NavigationService } from '#/core/navigation/NavigationService';

import { show } from '../../../tests/unit/show';

import { Header } from './Header';
import { SearchResultsHeader } from './SearchResultsHeader';
import { StackHeader } from './StackHeader';

describe('StackHeader', () => {
  it("shows the title in capitals, and goes back or calls the screen's handler once per double tap", () => {
    jest.useFakeTimers();
    const goBack = jest.spyOn(NavigationService, 'goBack');
    const onBackPress = jest.fn();
    const { rerender } = show(<StackHeader options={{ title: 'My trainings', onBackPress }} />);
    expect(screen.getByText('MY TRAININGS')).toBeTruthy();
    fireEvent.press(screen.getByRole('button', { name: 'Back' }));
    expect([onBackPress.mock.calls.length, goBack.mock.calls.length]).toEqual([1, 0]);

    rerender(<StackHeader options={{}} />);
    fireEvent.press(screen.getByRole('button', { name: 'Back' }));
    expect(goBack).not.toHaveBeenCalled();
    jest.advanceTimersByTime(500);
    fireEvent.press(screen.getByRole('button', { name: 'Back' }));
    expect(goBack).toHaveBeenCalledTimes(1);
    jest.useRealTimers();
  });

  it("renders the screen's left and right elements", () => {
    const options = { headerLeft: () => <Text>Menu</Text>, headerRight: () => <Text>Filters</Text> };
    show(<StackHeader options={options} />);
    expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
    expect(screen.getByText('Menu')).toBeTruthy();
    expect(screen.getByText('Filters')).toBeTruthy();
  });
});

it('shows the online dot beside a title, and none without one', () => {
  const countViews = (element: ReactElement) => JSON.stringify(show(element).toJSON()).split('"View"').length;
  expect(countViews(<Header title="Ana" isOnline />)).toBe(countViews(<Header title="Ana" />) + 1);
  expect(countViews(<Header title="" isOnline />)).toBe(countViews(<Header />));
});

it.each([
  [{ searchTerm: '', numberOfResults: 12 }, 'The results of your search', '12 results'],
  [{ searchTerm: 'safety', numberOfResults: 1 }, 'The results of your search for "safety"', '1 result'],
  [{}, 'The results of your search', 'No result'],
])('titles the results of %j', (props, heading, count) => {
  show(<SearchResultsHeader {...props} />);
  expect(screen.getByText(heading)).toBeTruthy();
  expect(screen.getByText(count)).toBeTruthy();
});
