import { navigationRef } from '#/core/navigation/NavigationService';
import { openChannel } from '#/core/store/channels';
import { type Saga, select, takeMaybe } from '#/core/store/effects';
import type { RootState } from '#/core/store/state';

/** Ends once `isOpen` returns false, which is checked at first and after each navigation. */
export function* untilLeft(isOpen: (state: RootState) => boolean): Saga<true> {
  const navigation = openChannel<object>(emit => navigationRef.addListener('state', () => emit({})));
  try {
    while (yield* select(isOpen)) yield* takeMaybe(navigation);
    return true;
  } finally {
    navigation.close();
  }
}
