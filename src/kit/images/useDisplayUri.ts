import { useEffect, useState } from 'react';

import { device } from '#/platform/device';
import { files } from '#/platform/files';

interface Display {
  uri: string;
  displayUri: string;
}

/** The URI to pass to an image or player. In the browser it differs from the stored file's URI. */
export function useDisplayUri(uri: string | undefined): string | undefined {
  const needsLookup = device.system === 'web' && Boolean(uri?.startsWith(files.documentDirectory));
  const [display, setDisplay] = useState<Display>();

  useEffect(() => {
    if (!uri || !needsLookup) return;
    let isCurrent = true;
    files.displayUri(uri).then(
      displayUri => isCurrent && setDisplay({ uri, displayUri }),
      error => console.warn(error),
    );
    return () => {
      isCurrent = false;
    };
  }, [uri, needsLookup]);

  if (!needsLookup) return uri;
  return display?.uri === uri ? display?.displayUri : undefined;
}
