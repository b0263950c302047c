import { BackButton } from '#/kit/buttons/BackButton';

import { Header } from './Header';
import type { ScreenOptions } from './screenOptions';

/** The root stack's header. */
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
