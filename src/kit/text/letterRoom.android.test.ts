import { PixelRatio } from 'react-native';

import { getLetterRoom } from './letterRoom';

it.each([1.5, 2, 2.625, 2.75, 3.5])('pads with whole pixels at a density of %s', density => {
  jest.spyOn(PixelRatio, 'get').mockReturnValue(density);
  for (let padding = 0; padding < 40; padding += 0.7) {
    const style = getLetterRoom({ fontSize: 14, lineHeight: 15.4, paddingVertical: padding });
    for (const side of ['Top', 'Bottom'] as const) {
      const size = Number(style?.[`padding${side}`]);
      // React Native scales in single precision and rounds down.
      const pixels = Math.fround(Math.fround(size) * density);
      expect(pixels - Math.floor(pixels)).toBeLessThan(1e-4);
      expect(size + Number(style?.[`margin${side}`])).toBeCloseTo(padding);
    }
  }
});
