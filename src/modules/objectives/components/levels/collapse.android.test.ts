import { makeMutable } from 'react-native-reanimated';

import { metrics } from '#/kit/theme/metrics';

import { followScroll } from './collapse';

const HEIGHT_FREED = 28 * metrics.GRIDx1;

it('scrolls steadily under a slow finger while the header above shrinks', () => {
  const collapse = makeMutable(0);
  const size = { width: 400, height: 600 };
  const offsets = [0];
  let listTravel = 0;
  for (let y = 0; collapse.get() < 1 && offsets.length < 1000;) {
    // The system measures the finger's travel against the list, which has moved as well.
    y += 1 - listTravel;
    offsets.push(y);
    const before = collapse.get();
    followScroll(collapse, {
      contentOffset: { x: 0, y },
      contentSize: { width: 400, height: 3000 },
      layoutMeasurement: size,
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      zoomScale: 1,
    });
    listTravel = (collapse.get() - before) * HEIGHT_FREED;
  }
  expect(collapse.get()).toBe(1);
  expect(offsets).toEqual(offsets.toSorted((a, b) => a - b));
});
