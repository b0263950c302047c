import { useEffect, useState } from 'react';

import silence from '#/sounds/silence.wav';
import { audio } from '#/platform/audio';
import type { Sound } from '#/platform/audio.types';
import { device } from '#/platform/device';

/**
 * An iPhone that is switched to silent keeps the sound of videos back until the application has played a sound
 * of its own. Tells when that is done, or failed; only the first `isNeeded` counts.
 */
export function useSilentModeAudio(isNeeded: boolean): boolean {
  const [isWanted] = useState(isNeeded && device.system === 'ios');
  const [isDone, setIsDone] = useState(!isWanted);

  useEffect(() => {
    if (!isWanted) return;
    let sound: Sound | undefined;
    let isMounted = true;

    const playSilence = async () => {
      await audio.enable('mixWithOthers');
      const created = await audio.createSound(silence);
      if (!isMounted) {
        created.unload();
        return;
      }
      sound = created;
      sound.play();
      sound.setMuted(true);
    };
    // Without it the video still plays, only perhaps unheard.
    playSilence()
      .catch((error: unknown) => console.warn('No sound in silent mode', error))
      .finally(() => isMounted && setIsDone(true));

    return () => {
      isMounted = false;
      sound?.unload();
    };
  }, [isWanted]);

  return isDone;
}
