import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { DeviceEventEmitter, Dimensions, StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';

import { device } from '#/platform/device';

import { startStore } from '../../../tests/unit/runningStore';
import { FiltersButton } from './FiltersButton';
import { FiltersDialog } from './FiltersDialog';
import { FiltersHeading } from './FiltersHeading';
import { SearchFilter } from './SearchFilter';

jest.useFakeTimers();

const DEFAULTS = { search: '', sort: 'date' };

function Page({ onApply }: { onApply: (filters: typeof DEFAULTS) => void }) {
  const [show, setShow] = useState(false);
  return (
    <>
      <FiltersButton onPress={() => setShow(!show)} />
      <FiltersDialog
        show={show}
        filters={{ search: 'boots', sort: 'title' }}
        onApply={onApply}
        onClose={() => setShow(false)}
      >
        {({ draft, set, setDraft }) => (
          <>
            <FiltersHeading hasFilters onReset={() => setDraft(DEFAULTS)} />
            <SearchFilter value={draft.search} onChange={set('search')} />
          </>
        )}
      </FiltersDialog>
    </>
  );
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

it('discards a draft that was not applied, and hands over one that was', () => {
  const onApply = jest.fn();
  render(
    <Provider store={startStore().store}>
      <Page onApply={onApply} />
    </Provider>,
  );
  press('Filters');
  press('Reset filters');
  expect(screen.getByPlaceholderText('Search')).toHaveDisplayValue('');
  press('Close');

  press('Filters');
  fireEvent.changeText(screen.getByDisplayValue('boots'), 'tents');
  press('Apply');
  expect(onApply.mock.calls).toEqual([[{ search: 'tents', sort: 'title' }]]);
});

it('makes room for the keyboard only where the app has not already', () => {
  render(
    <Provider store={startStore().store}>
      <Page onApply={jest.fn()} />
    </Provider>,
  );
  press('Filters');
  const endCoordinates = { screenY: Dimensions.get('window').height - 300 };
  act(() => {
    for (const event of ['keyboardWillShow', 'keyboardDidShow'])
      DeviceEventEmitter.emit(event, { endCoordinates });
  });
  const margins = screen
    .UNSAFE_getAllByType(View)
    .map(({ props }) => StyleSheet.flatten(props.style)?.marginBottom);
  expect(margins.includes(310)).toBe(device.system === 'ios');
  expect(screen.queryByRole('button', { name: 'Apply' })).not.toBeNull();

  // In landscape the body needs all the room.
  const [width, height] = [844, 390];
  act(() => Dimensions.set({ window: { width, height }, screen: { width, height } }));
  expect(screen.queryByRole('button', { name: 'Apply' })).toBeNull();
});
