import { configureStore } from '@reduxjs/toolkit';
import { act, useState } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { customizationReducer } from '#/kit/theme/customization';
import { launch } from '#/platform/launch';

import { ScreenTabView } from './ScreenTabView';

// Reanimated needs this at import time, and jsdom lacks it.
jest.mock('react-native-reanimated', () => {
  Object.assign(globalThis, { matchMedia: () => ({ matches: false }) });
  return jest.requireActual('react-native-reanimated');
});

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const WIDTH = 390;
const SETTLE_DELAY = 100;
const store = configureStore({ reducer: { customization: customizationReducer } });
const routes = ['Not started', 'Ongoing', 'Finished'].map(title => ({ key: title, title }));

const Screen = () => {
  const [index, setIndex] = useState(0);
  return (
    <Provider store={store}>
      <ScreenTabView
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        renderScene={({ route }) => <Text>{`Scene: ${route.title}`}</Text>}
      />
    </Provider>
  );
};

it('changes the tab once a swipe settles on a page', async () => {
  jest.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(WIDTH);
  HTMLElement.prototype.scrollTo = jest.fn();
  document.body.innerHTML = '<div id="root"></div>';
  act(() => launch('page', Screen));

  const row = document.querySelector('[inert]')?.parentElement;
  const scrollTo = (place: number) =>
    act(async () => {
      if (row) row.scrollLeft = place * WIDTH;
      row?.dispatchEvent(new Event('scroll'));
      await new Promise(resolve => setTimeout(resolve, 2 * SETTLE_DELAY));
    });
  const getCurrent = () => [
    document.querySelector('[aria-selected=true]')?.textContent,
    row?.querySelector(':scope > :not([inert])')?.textContent,
  ];
  await scrollTo(0.6);
  expect(getCurrent()).toEqual(['Not started', 'Scene: Not started']);
  await scrollTo(1);
  expect(getCurrent()).toEqual(['Ongoing', 'Scene: Ongoing']);

  // A tap while the last scroll is settling
  row?.dispatchEvent(new Event('scroll'));
  await act(async () => {
    [...document.querySelectorAll<HTMLElement>('[role=tab]')].at(-1)?.click();
    await new Promise(resolve => setTimeout(resolve, 2 * SETTLE_DELAY));
  });
  expect(getCurrent()).toEqual(['Finished', 'Scene: Finished']);
});
