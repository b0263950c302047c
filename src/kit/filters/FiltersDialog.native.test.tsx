import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { DeviceEventEmitter, Dimensions, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { storeConnectionState } from '#/core/store/connection';
import { getOfflineBannerHeight } from '#/kit/overlays/OfflineBannerView';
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

const screenMetrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const show = (onApply = jest.fn()) => {
  const { store } = startStore();
  render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <Provider store={store}>
        <BottomTabBarHeightContext value={80}>
          <Page onApply={onApply} />
        </BottomTabBarHeightContext>
      </Provider>
    </SafeAreaProvider>,
  );
  return store;
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

it('discards a draft that was not applied, and hands over one that was', () => {
  const onApply = jest.fn();
  show(onApply);
  press('Filters');
  press('Reset filters');
  expect(screen.getByPlaceholderText('Search')).toHaveDisplayValue('');
  press('Close');
  act(() => jest.runAllTimers());

  press('Filters');
  fireEvent.changeText(screen.getByDisplayValue('boots'), 'tents');
  press('Apply');
  expect(onApply.mock.calls).toEqual([[{ search: 'tents', sort: 'title' }]]);
});

it('makes room for the keyboard only where the app, the tab bar or the connection banner has not already', () => {
  const store = show();
  press('Filters');
  const openKeyboard = (screenY: number) =>
    act(() => {
      for (const event of ['keyboardWillShow', 'keyboardDidShow'])
        DeviceEventEmitter.emit(event, { endCoordinates: { screenY } });
    });
  const getMargins = () =>
    screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style)?.marginBottom);
  openKeyboard(Dimensions.get('window').height - 300);
  expect(getMargins().includes(230)).toBe(device.system === 'ios');
  act(() => void store.dispatch(storeConnectionState(false)));
  expect(getMargins().includes(230 - getOfflineBannerHeight())).toBe(device.system === 'ios');
  act(() => void store.dispatch(storeConnectionState(true)));
  expect(screen.queryByRole('button', { name: 'Apply' })).not.toBeNull();

  // In landscape the body needs all the room. The keyboard may turn first.
  const [width, height] = [844, 390];
  openKeyboard(height - 200);
  act(() => Dimensions.set({ window: { width, height }, screen: { width, height } }));
  expect(getMargins().includes(130)).toBe(device.system === 'ios');
  expect(screen.queryByRole('button', { name: 'Apply' })).toBeNull();
});
