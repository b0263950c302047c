import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { iconFontGlyphMap } from '#/fonts/icons/iconFontGlyphMap';

import { Icon } from './Icon';

const homeCode = iconFontGlyphMap.icons.find(({ properties }) => properties.name === 'home')?.properties.code;

test('renders the named glyph, hidden from screen readers unless labelled', () => {
  render(<Icon name="home" size={30} color="#dc3545" testID="icon" />);

  expect(screen.queryByTestId('icon')).toBeNull();
  const icon = screen.getByTestId('icon', { includeHiddenElements: true });
  expect(icon).toHaveTextContent(String.fromCodePoint(homeCode ?? 0));
  expect(icon).toHaveStyle({ fontFamily: 'icon', fontSize: 30, color: '#dc3545' });

  render(<Icon name="home" accessibilityLabel="Home" />);
  expect(screen.getByRole('image', { name: 'Home' })).toBeTruthy();
});

test('renders white on a coloured circle when reversed', () => {
  render(<Icon name="send" size={20} color="#0f4c81" reverse testID="icon" />);

  const icon = screen.getByTestId('icon', { includeHiddenElements: true });
  expect(icon).toHaveStyle({ color: '#fff', fontSize: 20 });
  expect(StyleSheet.flatten(icon.parent?.parent?.props.style)).toMatchObject({
    width: 40,
    borderRadius: 20,
    backgroundColor: '#0f4c81',
  });
});
