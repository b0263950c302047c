import { fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';

import { i18n } from '#/core/i18n/i18n';

import { show } from '../../../../../tests/unit/show';
import { MessageImageAttachment } from './MessageImageAttachment';

const getImage = () => screen.UNSAFE_getByType(Image);

const renderImage = (signature: number) => {
  const image = { id: 1, type: 'image', fullSizeUrl: `https://example.com/a.png?signature=${signature}` };
  return <MessageImageAttachment image={image} isOnlyOneFile attachments={[image]} />;
};

it.each([
  ['keeps an image that is loading', 'loadStart', 'signature=1'],
  ['tries an image again that failed', 'error', 'signature=2'],
])('%s when its URL is signed anew', (_, event, query) => {
  const { rerender } = show(renderImage(1));
  fireEvent(getImage(), event);
  rerender(renderImage(2));
  expect(getImage().props.source).toEqual({ uri: `https://example.com/a.png?${query}` });
});

const load = (width: number, height: number) =>
  fireEvent(getImage(), 'load', { nativeEvent: { source: { width, height } } });

it('has its final height at once when the list mounts it again with another URL', () => {
  const { unmount } = show(renderImage(1));
  const firstWidth = getImage().props.style.width;
  load(400, 100);
  const { style } = getImage().props;
  expect(style.width).toBe(4 * style.height);
  // Devices decode an image for its first size.
  expect(firstWidth).toBeGreaterThanOrEqual(style.width);
  unmount();
  show(renderImage(2));
  expect(getImage().props.style).toEqual(style);
});

it('shows a spinner until the image has loaded or failed', () => {
  const hasSpinner = () => screen.queryByLabelText(i18n.t('loading')) !== null;
  show(renderImage(1));
  expect(hasSpinner()).toBe(true);
  load(400, 100);
  // For a cached image, iPhones report both events in this order.
  fireEvent(getImage(), 'loadStart');
  expect(hasSpinner()).toBe(false);
});

it('shows no spinner once the image has failed', () => {
  show(renderImage(1));
  fireEvent(getImage(), 'error');
  expect(screen.queryByLabelText(i18n.t('loading'))).toBeNull();
});
