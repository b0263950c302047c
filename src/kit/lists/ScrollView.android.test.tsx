import { fireEvent, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ScrollView as SystemScrollView } from 'react-native';

import { direction } from '#/platform/direction';

import { show } from '../../../tests/unit/show';
import { ScrollView, type ScrollViewHandle } from './ScrollView';

beforeEach(() => jest.clearAllMocks());

it.each([
  ['follows the end of a row that has lost its last cards', 500, {}, false, [[{ x: 200, animated: false }]]],
  ['shows the start of one that no longer needs to scroll', 100, {}, false, [[{ x: 0, animated: false }]]],
  ['does not move a row that still reaches the position', 700, {}, false, []],
  ['leaves rows that snap to their owners', 500, { snapToInterval: 300 }, false, []],
  ['leaves RTL rows to React Native', 500, {}, true, []],
])('%s', (_, width, props, isRTL, calls) => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(isRTL);
  const ref = createRef<ScrollViewHandle>();
  const onContentSizeChange = jest.fn();
  show(<ScrollView ref={ref} horizontal onContentSizeChange={onContentSizeChange} {...props} />);
  const row = screen.UNSAFE_getByType(SystemScrollView);
  fireEvent(row, 'layout', { nativeEvent: { layout: { width: 300 } } });
  fireEvent.scroll(row, { nativeEvent: { contentOffset: { x: 400, y: 0 } } });
  fireEvent(row, 'contentSizeChange', width, 150);
  expect(jest.mocked(ref.current?.scrollTo)?.mock.calls).toEqual(calls);
  expect(onContentSizeChange).toHaveBeenCalledWith(width, 150);
});
