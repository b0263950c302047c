import { useWindowDimensions } from 'react-native';

const NARROW_WIDTH = 360;

/** True on the smallest phones, where long words no longer fit the regular layouts. */
export const useIsNarrow = () => useWindowDimensions().width < NARROW_WIDTH;
