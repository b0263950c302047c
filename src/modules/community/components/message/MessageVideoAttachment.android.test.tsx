import { screen } from '@testing-library/react-native';
import { Pressable } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { show } from '../../../../../tests/unit/show';
import { MessageVideoAttachment } from './MessageVideoAttachment';

jest.mock('#/platform/video', () => ({ Video: 'Video' }));

/** Offers a touch to a view and those around it, as React Native does. Returns the one that takes it. */
function findResponder(start: ReactTestInstance) {
  let isStopped = false;
  const event = { stopPropagation: () => (isStopped = true) };
  for (let view: ReactTestInstance | null = start; view && !isStopped; view = view.parent) {
    if (typeof view.type === 'string' && view.props.onStartShouldSetResponder?.(event)) return view;
  }
  return undefined;
}

it.each([
  ['keeps its touches from the message, which would take them from the controls', true, undefined],
  ['opens in full screen if it has no controls', false, 'button'],
])('%s', (_, isOnlyOneFile, role) => {
  show(
    <Pressable role="article">
      <MessageVideoAttachment video={{ id: 1, type: 'video', url: 'a.mp4' }} isOnlyOneFile={isOnlyOneFile} />
    </Pressable>,
  );
  const video = screen.UNSAFE_getByType('Video' as never);
  expect(findResponder(video)?.props.role).toBe(role);
});
