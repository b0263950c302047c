import { BackButton } from '#/kit/buttons/BackButton';

import { Header } from './Header';
import type { ScreenOptions } from './screenOptions';

/** Draws the header of every screen in the root stack. The navigator calls it, so it can hold no hooks. */
export function StackHeader({ options }: { options: ScreenOptions }) {
  const { title, headerLeft, headerRight, onBackPress } = options;
  return (
    <Header
      title={title?.toUpperCase()}
      headerLeft={headerLeft ? headerLeft({}) : <BackButton onPress={onBackPress} />}
      headerRight={headerRight?.({})}
    />
  );
}
