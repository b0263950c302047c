import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';

import { getColorByInitials } from '#/core/colors';
import { connectionReducer, storeConnectionState } from '#/core/store/connection';
import { customizationReducer } from '#/kit/theme/customization';
import { files } from '#/platform/files';

import { Avatar } from './Avatar';
import { ImageWithPlaceholder } from './ImageWithPlaceholder';

const remote = 'https://pictures.example/cat.png?sig=1';
const copy = `${files.documentDirectory}images/home/cat-1.png`;

const store = configureStore({
  reducer: {
    connection: connectionReducer,
    customization: customizationReducer,
    media: () => ({
      images: { home: { 'https://pictures.example/cat.png': 'images/home/cat-1.png' }, news: {} },
      videos: {},
    }),
  },
});
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

describe('ImageWithPlaceholder', () => {
  const getPicture = (uri?: string, width?: number) => (
    <ImageWithPlaceholder testID="picture" source={{ uri }} width={width} />
  );
  const getShown = () => screen.getByTestId('picture').props;

  it('keeps an image when its URL changes to the cached copy, and follows any other change', () => {
    const { rerender } = render(getPicture(remote, 40), { wrapper });
    rerender(getPicture(copy, 50));
    expect(getShown().source).toEqual({ uri: remote });
    expect(StyleSheet.flatten(getShown().style).width).toBe(50);

    const otherFile = `${files.documentDirectory}images/home/dog-1.png`;
    rerender(getPicture(otherFile));
    expect(getShown().source).toEqual({ uri: otherFile });
  });

  it('shows an image whose URL used to be false', () => {
    const { rerender } = render(getPicture(JSON.parse('false')), { wrapper });
    rerender(getPicture(remote));
    expect(getShown().source).toEqual({ uri: remote });
  });

  it.each(['before', 'after'])('shows the cached copy of an image that failed %s it arrived', order => {
    const { rerender } = render(getPicture(remote), { wrapper });
    const steps = [
      () => fireEvent(screen.getByTestId('picture'), 'error', {}),
      () => rerender(getPicture(copy)),
    ];
    (order === 'before' ? steps : steps.reverse()).forEach(step => step());
    expect(getShown().source).toEqual({ uri: copy });
  });

  it('is round only when it is square', () => {
    const getRadius = (height: number) => {
      render(<ImageWithPlaceholder testID="picture" rounded width={40} height={height} borderRadius={3} />, {
        wrapper,
      });
      return StyleSheet.flatten(getShown().style).borderRadius;
    };
    expect([getRadius(40), getRadius(50)]).toEqual([20, 3]);
  });

  it('shows the placeholder for an image that failed, until its cached copy arrives', () => {
    const getCard = (uri: string) => (
      <ImageWithPlaceholder testID="picture" source={{ uri }} placeholderIconName="school" />
    );
    const { rerender } = render(getCard(remote), { wrapper });
    fireEvent(screen.getByTestId('picture'), 'error', {});
    expect(screen.UNSAFE_queryByProps({ name: 'school' })).toBeTruthy();
    rerender(getCard(copy));
    expect(getShown().source).toEqual({ uri: copy });
  });

  it.each([undefined, 'school'] as const)(
    'loads an image that failed offline again (placeholder: %s)',
    icon => {
      const setConnected = (isConnected: boolean) =>
        act(() => void store.dispatch(storeConnectionState(isConnected)));
      const queryPicture = () => screen.queryByTestId('picture');
      render(<ImageWithPlaceholder testID="picture" source={{ uri: remote }} placeholderIconName={icon} />, {
        wrapper,
      });
      fireEvent(screen.getByTestId('picture'), 'error', {});
      setConnected(false);
      expect(queryPicture()?.props.source).toBeUndefined();
      setConnected(true);
      expect(getShown().source).toEqual({ uri: remote });

      // Loaded by now, it stays when the connection is lost again.
      setConnected(false);
      expect(getShown().source).toEqual({ uri: remote });
      setConnected(true);
    },
  );

  it('shows the placeholder where there is no URL', () => {
    const getGlyph = (uri: string) =>
      render(<ImageWithPlaceholder source={{ uri }} width={60} placeholderIconName="school" />, {
        wrapper,
      }).UNSAFE_queryByProps({ name: 'school', size: 30 });
    expect(getGlyph('')).toBeTruthy();
    expect(getGlyph(remote)).toBeNull();
  });
});

it('shows initials when there is no photo, but not to screen readers', () => {
  const findText = (text: string) => screen.queryByText(text, { includeHiddenElements: true });
  const { toJSON } = render(<Avatar firstName="" lastName="durand" />, { wrapper });
  const background = StyleSheet.flatten([toJSON()].flat()[0]?.props.style).backgroundColor;
  expect(findText('D')).toBeTruthy();
  expect(screen.queryByText('D')).toBeNull();
  expect(background).toBe(getColorByInitials('', 'd'));

  render(<Avatar firstName="Ana" lastName="Durand" imageUrl={remote} />, { wrapper });
  expect(findText('AD')).toBeNull();
});
