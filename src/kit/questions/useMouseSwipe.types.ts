import type { RefObject } from 'react';
import type { FlatList } from 'react-native';

/** `onSwipe` receives the number of slides to move by: -1, 0 or 1. */
export type UseMouseSwipe = (
  list: RefObject<FlatList<string> | null>,
  onSwipe: (step: number) => void,
) => void;
