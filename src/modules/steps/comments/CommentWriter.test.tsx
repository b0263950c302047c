import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { DeviceEventEmitter } from 'react-native';
import { Provider } from 'react-redux';

import { EventBus } from '#/core/services/EventBus';
import { device } from '#/platform/device';

import { startStore } from '../../../../tests/unit/runningStore';
import { CommentWriter, type CommentWriterHandle } from './CommentWriter';

const writer = createRef<CommentWriterHandle>();
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Comment'), text);
const changeThread = (text: string) => {
  act(() => writer.current?.clear());
  type(text);
};

const open = () => {
  render(
    <Provider store={startStore().store}>
      <CommentWriter ref={writer} canSubmit isLoading={false} onSubmitCallback={() => {}} />
    </Provider>,
  );
  act(() => {
    writer.current?.setPlaceholder('Comment');
    writer.current?.show();
  });
};

it.each([
  ['android', false],
  ['ios', true],
] as const)('when the keyboard hides on %s, it stays open: %s', (system, isOpen) => {
  jest.replaceProperty(device, 'system', system);
  open();
  act(() => DeviceEventEmitter.emit('keyboardDidHide'));
  expect(screen.queryAllByLabelText('Comment')).toHaveLength(isOpen ? 1 : 0);
});

it('closes when the input loses the focus', () => {
  jest.useFakeTimers();
  open();
  fireEvent(screen.getByLabelText('Comment'), 'blur');
  act(() => jest.runAllTimers());
  expect(screen.queryByLabelText('Comment')).toBeNull();
  jest.useRealTimers();
});

it.each([
  ['closes', () => {}, undefined],
  ['keeps text that was changed since', () => type('Mine, and more'), 'Mine, and more'],
  ['keeps the same text in another thread', () => changeThread('Mine'), 'Mine'],
])('once a comment has been posted, it %s', (_case, meanwhile, kept) => {
  open();
  type('Mine');
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  meanwhile();
  act(() => EventBus.emit(EventBus.EVENTS.ON_COMMENT_SENT));
  expect(screen.queryByLabelText('Comment')?.props.value).toBe(kept);
});
