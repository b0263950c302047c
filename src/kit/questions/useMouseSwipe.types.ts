import type { RefObject } from 'react';
import type { FlatList } from 'react-native';

/** `onSwipe` receives the slide to settle on, at most one away from where the drag started. */
export type UseMouseSwipe = (
  list: RefObject<FlatList<string> | null>,
  index: number,
  onSwipe: (target: number) => void,
) => void;
