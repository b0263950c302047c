import { configureStore } from '@reduxjs/toolkit';
import { act, render, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { customizationReducer, INITIAL_STATE } from './customization';
import { loadFace } from './faceLoader';
import { getFaceMap, isFontLoaded, loadFont, loadFonts, useFontStyles } from './fonts';
import { FontsLoader } from './FontsLoader';

jest.mock('./faceLoader', () => ({ loadFace: jest.fn() }));

const loadFaceMock = jest.mocked(loadFace);

const createWrapper = (font: string) => {
  const store = configureStore({
    reducer: { customization: customizationReducer, companyinfos: () => ({ settings: null }) },
    preloadedState: { customization: { ...INITIAL_STATE, font } },
  });
  return function Wrapper({ children }: PropsWithChildren) {
    return <Provider store={store}>{children}</Provider>;
  };
};

const getFonts = (font: string) => renderHook(useFontStyles, { wrapper: createWrapper(font) }).result.current;

beforeEach(() => {
  loadFaceMock.mockReset().mockResolvedValue();
  jest.spyOn(console, 'warn').mockReturnValue();
});

it('falls back from the tenant family to the default one, and to the system font', async () => {
  expect(getFonts('lato')).toMatchObject({ light: { fontWeight: '300' }, bold: { fontWeight: '700' } });

  await loadFont('open_sans');
  expect(getFonts('lato').bold).toEqual({ fontFamily: 'open_sans-font-bold', fontWeight: '400' });

  await loadFont('lato');
  expect(getFonts('lato').italic).toEqual({
    fontFamily: 'lato-font-italic',
    fontWeight: '400',
    fontStyle: 'normal',
  });
});

it('marks a family as loaded only when all its faces are, and retries a failed one', async () => {
  loadFaceMock.mockImplementation(async name => {
    if (name === 'verdana-font-light') throw new Error('broken file');
  });
  await loadFont('verdana');
  expect(loadFaceMock).toHaveBeenCalledTimes(5);
  expect(isFontLoaded('verdana')).toBe(false);

  loadFaceMock.mockResolvedValue();
  await loadFont('verdana');
  expect(isFontLoaded('verdana')).toBe(true);
});

it('does nothing for a family that is loaded, unknown or not named', async () => {
  await loadFonts(getFaceMap('gilroy'));
  loadFaceMock.mockClear();
  await Promise.all(['gilroy', 'comic', ''].map(loadFont));
  expect(loadFaceMock).not.toHaveBeenCalled();
  expect(isFontLoaded('comic')).toBe(false);
});

describe('FontsLoader', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const renderLoader = () =>
    render(
      <FontsLoader>
        <Text>First screen</Text>
      </FontsLoader>,
      { wrapper: createWrapper('quicksand') },
    );

  it('renders once both families and the icons have loaded', async () => {
    renderLoader();
    expect(screen.queryByText('First screen')).toBeNull();
    await act(async () => {});
    expect(screen.getByText('First screen')).toBeTruthy();
    const names = loadFaceMock.mock.calls.map(([name]) => name);
    expect(names).toHaveLength(11);
    expect(names).toEqual(expect.arrayContaining(['quicksand-font-light', 'open_sans-font-bold', 'icon']));
  });

  it('waits no longer than three seconds', async () => {
    loadFaceMock.mockReturnValue(new Promise(() => {}));
    renderLoader();
    await act(async () => jest.advanceTimersByTime(2999));
    expect(screen.queryByText('First screen')).toBeNull();
    await act(async () => jest.advanceTimersByTime(1));
    expect(screen.getByText('First screen')).toBeTruthy();
  });
});
