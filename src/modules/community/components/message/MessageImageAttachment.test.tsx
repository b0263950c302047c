import { fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';

import { show } from '../../../../../tests/unit/show';
import { MessageImageAttachment } from './MessageImageAttachment';

const getImage = () => screen.UNSAFE_getByType(Image);

it.each([
  ['keeps an image that is loading', 'loadStart', 'signature=1'],
  ['tries an image again that failed', 'error', 'signature=2'],
])('%s when its URL is signed anew', (_, event, query) => {
  const renderImage = (signature: number) => {
    const image = { id: 1, type: 'image', mediumSizeUrl: `https://example.com/a.png?signature=${signature}` };
    return <MessageImageAttachment image={image} isOnlyOneFile={false} attachments={[image]} />;
  };
  const { rerender } = show(renderImage(1));
  fireEvent(getImage(), event);
  rerender(renderImage(2));
  expect(getImage().props.source).toEqual({ uri: `https://example.com/a.png?${query}` });
});
