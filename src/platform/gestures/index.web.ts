import { View } from 'react-native';

// Gesture Handler needs no root view in the browser. With Reanimated, which it imports, it weighs a megabyte,
// so it is downloaded with the screens that use it.
export const GestureRoot = View;

export const GestureTouchable = undefined;
