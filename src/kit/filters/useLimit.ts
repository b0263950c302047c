import { useState } from 'react';

/** Limits a long filter's options until expanded, and returns the toggle's props. */
export function useLimit<Option>(options: Option[], limit = Infinity) {
  const [showsAll, setShowsAll] = useState(false);
  const hasMore = options.length > limit;
  return {
    shownOptions: hasMore && !showsAll ? options.slice(0, limit) : options,
    hasMore,
    toggleProps: { collapsed: !showsAll, onPress: () => setShowsAll(!showsAll) },
  };
}
