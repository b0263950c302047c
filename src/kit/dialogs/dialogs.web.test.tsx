import { configureStore } from '@reduxjs/toolkit';
import { act, type PropsWithChildren, type ReactElement, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { Button } from '#/kit/buttons/Button';
import { Touchable } from '#/kit/buttons/Touchable';
import { MultiSelectFilter } from '#/kit/filters/MultiSelectFilter';
import { SearchableMultiSelect } from '#/kit/filters/SearchableMultiSelect';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { customizationReducer } from '#/kit/theme/customization';
import { alerts } from '#/platform/alerts';
import { launch } from '#/platform/launch';

import { DialogHost } from './DialogHost';
import { PopupDialog } from './PopupDialog';

const store = configureStore({ reducer: { customization: customizationReducer } });

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const screenMetrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

const show = (element: ReactElement) => {
  const root = document.createElement('div');
  root.id = 'root';
  document.body.replaceChildren(root);
  const Page = () => (
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <Provider store={store}>{element}</Provider>
    </SafeAreaProvider>
  );
  act(() => launch('page', Page));
};
const getButton = (name: string) =>
  [...document.querySelectorAll('button')].find(
    button => (button.getAttribute('aria-label') ?? button.textContent) === name,
  );
const press = (name: string) => act(() => getButton(name)?.click());
const pressKey = (key: string, options?: KeyboardEventInit) =>
  act(
    () =>
      void document.activeElement?.dispatchEvent(
        new KeyboardEvent('keydown', { key, bubbles: true, ...options }),
      ),
  );

it('shows alerts in order, including those raised before it mounted, and calls their handlers', () => {
  const [onDelete, onCancel] = [jest.fn(), jest.fn()];
  const buttons = [
    { text: 'Cancel', style: 'cancel' as const, onPress: onCancel },
    { text: 'Delete', onPress: onDelete },
  ];
  alerts.show({ title: 'First', buttons });
  show(<DialogHost />);
  const closed = { title: 'Closed', buttons };
  act(() => {
    alerts.show(closed);
    alerts.show({ title: 'Second', buttons });
    alerts.close(closed);
  });
  expect(document.body.textContent).toMatch(/First/);
  expect(document.body.textContent).not.toMatch(/Second/);

  press('Delete');
  expect([onDelete.mock.calls.length, onCancel.mock.calls.length]).toEqual([1, 0]);
  expect(document.body.textContent).toMatch(/Second/);
  press('Cancel');
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(document.body.textContent).not.toMatch(/Second/);
});

function Screen({ children }: PropsWithChildren) {
  const [isShown, setIsShown] = useState(false);
  return (
    <>
      <Button text="Open" onPress={() => setIsShown(true)} />
      <PopupDialog
        show={isShown}
        title="Filters"
        onDismissed={() => setIsShown(false)}
        FooterComponent={<Button text="Apply" />}
      >
        {children}
      </PopupDialog>
    </>
  );
}

const activate = (name: string) => {
  act(() => getButton(name)?.focus());
  press(name);
};

it('traps focus in an open dialog and restores it on close', () => {
  show(<Screen />);
  activate('Open');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Filters');

  getButton('Apply')?.focus();
  pressKey('Tab');
  expect(document.activeElement).toBe(getButton('Close'));
  pressKey('Escape');
  expect(document.activeElement).toBe(getButton('Open'));
});

it('closes on Escape after the focused control was removed', () => {
  show(
    <Screen>
      <InputWithIcon iconName="search" label="Search" defaultValue="tent" allowInputClear />
    </Screen>,
  );
  activate('Open');
  activate('Remove, Search');
  expect(document.activeElement).toBe(document.body);
  pressKey('Escape');
  expect(document.activeElement).toBe(getButton('Open'));
});

it('closes an open dropdown on Escape before its dialog', () => {
  show(
    <Screen>
      <SearchableMultiSelect
        title="Skills"
        options={[{ name: 'Knots' }]}
        selectedValues={[]}
        onValueChange={jest.fn()}
      />
    </Screen>,
  );
  activate('Open');
  const field = document.querySelector<HTMLElement>('[aria-expanded]');
  field?.focus();
  act(() => field?.click());
  pressKey('Escape');
  expect(field?.getAttribute('aria-expanded')).toBe('false');
  expect(document.activeElement).toBe(field);
  pressKey('Escape');
  expect(document.activeElement).toBe(getButton('Open'));
});

it('keeps the focus on a section that opens for good', async () => {
  const items = [1, 2, 3, 4].map(id => ({ id, name: String(id) }));
  show(<MultiSelectFilter title="Groups" items={items} selectedValues={[]} onValueChange={jest.fn()} />);
  const heading = document.querySelector('button');
  heading?.focus();
  await act(async () => {
    heading?.click();
    await new Promise(resolve => setTimeout(resolve));
  });
  expect(document.activeElement).toBe(heading);
});

it('long-presses with the shortcut for context menus', () => {
  const onLongPress = jest.fn();
  show(<Touchable accessibilityLabel="Card" onPress={jest.fn()} onLongPress={onLongPress} />);
  getButton('Card')?.focus();
  pressKey('F10', { shiftKey: true });
  expect(onLongPress).toHaveBeenCalledTimes(1);
});
