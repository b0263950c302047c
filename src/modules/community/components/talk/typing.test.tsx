import { act, renderHook, screen } from '@testing-library/react-native';

import { show } from '../../../../../tests/unit/show';
import { communitySocket } from '../../realtime/communitySocket';
import { TypingIndicator } from './TypingIndicator';
import { useTypingNotifier } from './useTypingNotifier';

jest.useFakeTimers();

const pass = (time: number) => act(() => void jest.advanceTimersByTime(time));

it('announces typing at once, then once per interval for as long as it lasts', () => {
  const trigger = jest.spyOn(communitySocket, 'triggerEventOnTalkChannel');
  const notify = renderHook(() => useTypingNotifier(1)).result.current;
  notify();
  notify();
  notify();
  pass(2499);
  expect(trigger).toHaveBeenCalledTimes(1);
  pass(1);
  expect(trigger).toHaveBeenCalledTimes(2);
  pass(10_000);
  expect(trigger).toHaveBeenCalledTimes(2);
});

it('names up to two typing users, each until three seconds after their last event', () => {
  const bind = jest.spyOn(communitySocket, 'bindEventOnTalkChannel');
  jest
    .spyOn(communitySocket, 'getMembersOnTalkChannel')
    .mockReturnValue([{ id: '1', info: { displayName: 'Maya' } }]);
  show(<TypingIndicator talkId={1} />);
  const type = (id: number) => act(() => bind.mock.lastCall?.[2]({}, { user_id: id }));

  type(1);
  type(2);
  expect(screen.getByText(/Maya and User/)).toBeTruthy();
  type(3);
  expect(screen.queryByText(/Maya/)).toBeNull();
  pass(2000);
  type(1);
  pass(1000);
  expect(screen.getByText('Maya is typing...')).toBeTruthy();
  pass(2000);
  expect(screen.queryByText(/typing/)).toBeNull();
});
