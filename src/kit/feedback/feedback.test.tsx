/*
 * Checks the small feedback components by their rendered text, styles and layout. `show` gives
 * each one a store with just the customization state, which the themed parts read their colours
 * from, and `getStyles` builds on it to compare flattened styles.
 */
import { configureStore } from '@reduxjs/toolkit';
import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';

import { customizationReducer, INITIAL_STATE } from '#/kit/theme/customization';
import { fontsScales } from '#/kit/theme/fontsScales';

import { layOutWindow } from '../../../tests/unit/layOutWindow';

import { NumberBadge } from './NumberBadge';
import { ProgressBar } from './ProgressBar';
import { RadioIndicator } from './RadioIndicator';
import { StatusBadge } from './StatusBadge';
import { ThemedSpinner } from './ThemedSpinner';

/**
 * `useGradient` overrides one initial setting, so a test can ask for flat colours.
 */
const show = (element: ReactElement, useGradient = true) => {
  const store = configureStore({
    reducer: { customization: customizationReducer },
    preloadedState: { customization: { ...INITIAL_STATE, useGradient } },
  });
  return render(<Provider store={store}>{element}</Provider>);
};

it.each([
  [{ number: 9, maxNumber: 9 }, '9'],
  [{ number: 12, maxNumber: 9 }, '9+'],
  [{ number: 12, maxNumber: 9, isPlusIsFirst: true }, '+9'],
  [{ number: 1200, maxNumber: 0 }, '1200'],
])('counts %j as %s', (props, text) => {
  show(<NumberBadge {...props} />);
  expect(screen.getByText(text)).toBeTruthy();
});

// The root itself must be null, so that an empty badge takes no space.
it.each([0, -1, null, undefined])('renders no badge for %s', number => {
  expect(show(<NumberBadge number={number} />).toJSON()).toBeNull();
});

it('shows its whole number, which is higher than a small badge', async () => {
  show(<NumberBadge number={3} size={12} />);
  const find = await layOutWindow(320, 480);
  // The pill is recognised by its minimum width, which equals the `size` passed above.
  const [badge] = find(({ props }) => StyleSheet.flatten(props.style)?.minWidth === 12);
  const [text] = find(({ type }) => type === 'Text');
  // The text keeps its full line height although the badge is only 12 high, so the digits aren't
  // cut.
  expect(text!.bottom - text!.top).toBeGreaterThan(fontsScales.default.lineHeight);
  // Top plus bottom is twice the centre, so equal sums mean that text and badge share a centre. A
  // precision of 0 allows the sums to differ by less than 0.5.
  expect(text!.bottom + text!.top).toBeCloseTo(badge!.bottom + badge!.top, 0);
});

it('renders an unknown status as not started', () => {
  const empty = show(<StatusBadge status="notstarted" size={30} />).toJSON();
  // Every plain object inherits `toString`, so this fails if the status lookup accepts inherited
  // keys.
  expect(show(<StatusBadge status="toString" size={30} />).toJSON()).toEqual(empty);
  expect(show(<StatusBadge size={30} />).toJSON()).toEqual(empty);
  // Proves that the comparison can tell badges apart, since the checks above would also pass if
  // all looked the same.
  expect(show(<StatusBadge status="done" size={30} />).toJSON()).not.toEqual(empty);
});

/**
 * Returns the flattened styles of the root view and its first child. An entry is false where there
 * is no such view or it is plain text.
 */
const getStyles = (element: ReactElement, useGradient?: boolean) => {
  // `toJSON` returns one node, several or null. Wrapping and flattening gives the first in each
  // case.
  const [outer] = [show(element, useGradient).toJSON()].flat();
  const [inner] = outer?.children ?? [];
  return [outer, inner].map(view => typeof view === 'object' && StyleSheet.flatten(view?.props.style));
};

it('fills the progress with the flat tenant colour when there is no gradient', () => {
  const [, fill] = getStyles(<ProgressBar progress={30} height={8} rounded />, false);
  expect(fill).toEqual({ width: '30%', height: 8, borderRadius: 4, backgroundColor: '#0f4c81' });
});

// An odd size makes the rounding of all three measures visible.
it('rounds the disc of a selected radio', () => {
  const [circle, disc] = getStyles(<RadioIndicator size={21} selected selectedColor="red" />);
  expect(circle).toMatchObject({ width: 21, borderRadius: 11, borderColor: 'red' });
  expect(disc).toEqual({ width: 13, height: 13, borderRadius: 6, backgroundColor: 'red' });
});

it('names a spinner for screen readers', () => {
  show(<ThemedSpinner />);
  expect(screen.getByLabelText('Loading...')).toBeTruthy();
});
