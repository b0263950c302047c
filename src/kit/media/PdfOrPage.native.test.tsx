import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { device } from '#/platform/device';

import { show } from '../../../tests/unit/show';

import { PdfOrPage } from './PdfOrPage';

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
    expect(getPdf()?.props.source).toEqual({ uri: 'https://a.example/Rules.PDF?v=1' });
    act(() => getPdf()?.props.onError({ message: 'Not a PDF' }));
  }
  expect(screen.getByText('page')).toBeTruthy();
  expect(getPdf()).toBeUndefined();
});

it('shows other URLs as web pages', () => {
  showUrl('https://a.example/view?file=rules.pdf');
  expect(screen.getByText('page')).toBeTruthy();
});
