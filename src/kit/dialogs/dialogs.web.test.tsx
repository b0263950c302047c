import { configureStore } from '@reduxjs/toolkit';
import { act, type ReactElement, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { Button } from '#/kit/buttons/Button';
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
const pressKey = (key: string) =>
  act(() => void document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true })));

it('shows alerts in order, including those raised before it mounted, and calls their handlers', () => {
  const [onDelete, onCancel] = [jest.fn(), jest.fn()];
  const buttons = [
    { text: 'Cancel', style: 'cancel' as const, onPress: onCancel },
    { text: 'Delete', onPress: onDelete },
  ];
  alerts.show({ title: 'First', buttons });
  show(<DialogHost />);
  act(() => alerts.show({ title: 'Second', buttons }));
  expect(document.body.textContent).toMatch(/First/);
  expect(document.body.textContent).not.toMatch(/Second/);

  press('Delete');
  expect([onDelete.mock.calls.length, onCancel.mock.calls.length]).toEqual([1, 0]);
  expect(document.body.textContent).toMatch(/Second/);
  press('Cancel');
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(document.body.textContent).not.toMatch(/Second/);
});

it('traps focus in an open dialog and restores it on close', () => {
  const Screen = () => {
    const [isShown, setIsShown] = useState(false);
    return (
      <>
        <Button text="Open" onPress={() => setIsShown(true)} />
        <PopupDialog
          show={isShown}
          title="Filters"
          onDismissed={() => setIsShown(false)}
          FooterComponent={<Button text="Apply" />}
        />
      </>
    );
  };
  show(<Screen />);
  getButton('Open')?.focus();
  press('Open');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Filters');

  getButton('Apply')?.focus();
  pressKey('Tab');
  expect(document.activeElement).toBe(getButton('Close'));
  pressKey('Escape');
  expect(document.activeElement).toBe(getButton('Open'));
});
