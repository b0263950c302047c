import { fireEvent, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';

import { show } from '../../../tests/unit/show';
import { ListFrame } from './ListFrame';

const Empty = jest.fn(() => <Text>Nothing</Text>);
const onRetry = jest.fn();

const frame = (state: { isLoading?: boolean; isError?: boolean; isEmpty?: boolean }) => (
  <ListFrame isLoading={false} isError={false} onRetry={onRetry} empty={<Empty />} {...state}>
    <Text>Rows</Text>
  </ListFrame>
);

beforeEach(() => jest.clearAllMocks());

it('puts loading before an error, and an error before the empty view', () => {
  show(frame({ isLoading: true, isError: true, isEmpty: true }));
  expect(screen.queryByText(/./)).toBeNull();
  screen.rerender(frame({ isError: true, isEmpty: true }));
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(onRetry).toHaveBeenCalledTimes(1);
  screen.rerender(frame({ isEmpty: true }));
  expect(screen.getByText(/./)).toHaveTextContent('Nothing');
  screen.rerender(frame({}));
  expect(screen.getByText(/./)).toHaveTextContent('Rows');
});

it('does not flash the empty view before the first fetch has started', () => {
  function Page() {
    const [isLoading, setIsLoading] = useState(false);

    useEffect(() => setIsLoading(true), []);
    return frame({ isLoading, isEmpty: true });
  }
  show(<Page />);
  expect(Empty).not.toHaveBeenCalled();
});
