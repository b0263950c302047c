import { render } from '@testing-library/react-native';

import { LinkService } from '#/core/services/LinkService';
import type { WebViewProps } from '#/platform/webView/types';

import { StepWebView } from './StepWebView';

const mockView: { props: WebViewProps } = { props: {} };

jest.mock('#/platform/webView', () => ({
  WebView(props: WebViewProps) {
    mockView.props = props;
    return null;
  },
}));

it('keeps its page for links to other apps, and opens only the mail, phone and message apps', () => {
  const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
  const refuse = jest.fn(() => false);
  const mayLoad = (url: string) => mockView.props.onShouldStartLoadWithRequest?.({ url });
  const appLinks = ['mailto:ann@learn.test?subject=Boots', 'tel:+4612', 'SMS:12'];

  const { rerender } = render(<StepWebView source={{ uri: 'https://a.example' }} />);
  expect(appLinks.map(mayLoad)).toEqual([false, false, false]);
  expect(openUrl.mock.calls.flat()).toEqual(appLinks);
  expect(['market://details?id=1', 'Intent://x#Intent;end', 'meeting:1'].map(mayLoad)).toEqual([
    false,
    false,
    false,
  ]);
  expect(openUrl).toHaveBeenCalledTimes(3);
  expect(['https://a.example/tel:1', 'BLOB:1', 'about:srcdoc'].map(mayLoad)).toEqual([true, true, true]);

  rerender(<StepWebView source={{ uri: 'https://a.example' }} onShouldStartLoadWithRequest={refuse} />);
  expect([mayLoad('tel:12'), mayLoad('https://a.example')]).toEqual([false, false]);
  expect(refuse.mock.calls).toEqual([[{ url: 'https://a.example' }]]);
});
