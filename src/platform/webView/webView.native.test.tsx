import { fireEvent, render, screen } from '@testing-library/react-native';

import { WebView } from './index';

jest.unmock('react-native-webview');
jest.mock('react-native-webview/lib/NativeRNCWebViewModule', () => ({ default: {} }));

it('keeps the URL of a page that fails to load out of the log', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const url = 'https://learn.example/Mobile/scorm/1/2?token=SECRET';
  render(<WebView testID="page" source={{ uri: url }} />);
  fireEvent(screen.getByTestId('page'), 'loadingError', {
    nativeEvent: { url, code: -1009, description: 'Offline' },
    persist: () => {},
    isDefaultPrevented: () => true,
  });
  expect(warn.mock.calls).toEqual([['A page could not be loaded', -1009, 'Offline']]);
  warn.mockRestore();
});
