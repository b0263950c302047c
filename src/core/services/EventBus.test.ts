import { EventBus } from './EventBus';

const { CLOSE_DROPDOWN_LIST, SHOW_POPUP_DIALOG } = EventBus.EVENTS;

it('calls every listener until it is removed', () => {
  const first = jest.fn();
  const second = jest.fn();
  const id = EventBus.subscribe(CLOSE_DROPDOWN_LIST, first);
  EventBus.subscribe(CLOSE_DROPDOWN_LIST, second);
  EventBus.emit(CLOSE_DROPDOWN_LIST);
  EventBus.remove(id);
  EventBus.emit(CLOSE_DROPDOWN_LIST);
  expect(first).toHaveBeenCalledTimes(1);
  expect(second).toHaveBeenCalledTimes(2);
});

it('passes the data, and still calls the others when a listener removes itself', () => {
  const id = EventBus.subscribe(SHOW_POPUP_DIALOG, () => EventBus.remove(id));
  const listener = jest.fn();
  EventBus.subscribe(SHOW_POPUP_DIALOG, listener);
  EventBus.emit(SHOW_POPUP_DIALOG, 'A tip');
  expect(listener).toHaveBeenCalledWith('A tip');
});
