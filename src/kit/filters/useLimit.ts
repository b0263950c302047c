import { useState } from 'react';

/** The first options of a long filter until all are asked for, and what its toggle has to know. */
export function useLimit<Option>(options: Option[], limit = Infinity) {
  const [showsAll, setShowsAll] = useState(false);
  const hasMore = options.length > limit;
  return {
    shownOptions: hasMore && !showsAll ? options.slice(0, limit) : options,
    hasMore,
    toggleProps: { collapsed: !showsAll, onPress: () => setShowsAll(!showsAll) },
  };
}
