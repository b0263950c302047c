import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { device } from '#/platform/device';

import { show } from '../../../tests/unit/show';

import { PdfOrPage } from './PdfOrPage';
import { PdfViewer } from './PdfViewer';

const getPdf = () => screen.UNSAFE_root.findAll(({ type }) => String(type) === 'Pdf')[0];

const showUrl = (uri: string) =>
  show(
    <PdfOrPage uri={uri}>
      <Text>page</Text>
    </PdfOrPage>,
  );

it('shows a PDF on Android, or the web page if the URL leads elsewhere', () => {
  showUrl('http://a.example/Rules.PDF?v=1');
  if (device.system === 'android') {
    expect(screen.queryByText('page')).toBeNull();
    expect(getPdf()?.props.source).toMatchObject({ uri: 'https://a.example/Rules.PDF?v=1' });
    act(() => getPdf()?.props.onError({ message: 'Not a PDF' }));
  }
  expect(screen.getByText('page')).toBeTruthy();
  expect(getPdf()).toBeUndefined();
});

it('downloads a PDF that is opened again to another file, because the first download goes on', () => {
  const open = () => {
    const { unmount } = show(<PdfViewer uri="https://a.example/rules.pdf" />);
    const fileName = getPdf()?.props.source.cacheFileName;
    unmount();
    return fileName;
  };
  expect(new Set([open(), open(), open()]).size).toBe(3);
});

it('shows other URLs as web pages', () => {
  showUrl('https://a.example/view?file=rules.pdf');
  expect(screen.getByText('page')).toBeTruthy();
});
