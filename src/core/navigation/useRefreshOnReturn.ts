import { useRef } from 'react';

import { useFocusChange } from '#/core/navigation/useFocusChange';

/** Runs `refresh` when the learner comes back from another tab or a screen opened above this one. */
export function useRefreshOnReturn(refresh: () => void) {
  // A focus event carries no cause: only one that follows a blur is a return.
  const wasCovered = useRef(false);
  useFocusChange(isFocused => {
    if (!isFocused) wasCovered.current = true;
    else if (wasCovered.current) refresh();
  });
}
