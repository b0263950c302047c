import { fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';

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

it('has its final height at once when the list mounts it again with another URL', () => {
  jest.spyOn(Image, 'getSize').mockImplementation((_uri, succeed) => succeed?.(400, 100));
  const { unmount } = show(renderImage(1));
  fireEvent(getImage(), 'load');
  const { style } = getImage().props;
  expect(style.width).toBe(4 * style.height);
  unmount();
  show(renderImage(2));
  expect(getImage().props.style).toEqual(style);
});
