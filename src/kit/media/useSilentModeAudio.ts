import { useEffect, useEffectEvent } from 'react';

import { audio } from '#/platform/audio';
import type { Sound } from '#/platform/audio/types';
import { device } from '#/platform/device';
import silence from '#/sounds/silence.wav';

export const HAS_SILENT_MODE = device.system === 'ios';

/**
 * An iPhone in silent mode mutes videos until the app has played a sound. Uses only the first render's
 * arguments; `onDone` is also called on failure.
 */
export function useSilentModeAudio(isNeeded: boolean, onDone?: () => void, keepsSession = false) {
  const isNeededAtFirst = useEffectEvent(() => isNeeded && HAS_SILENT_MODE);
  const createSilence = useEffectEvent(() => audio.createSound(silence, undefined, keepsSession));
  const finish = useEffectEvent(() => onDone?.());

  useEffect(() => {
    if (!isNeededAtFirst()) return;
    let sound: Sound | undefined;
    let isMounted = true;

    const playSilence = async () => {
      await audio.enable('mixWithOthers');
      const created = await createSilence();
      if (!isMounted) {
        created.unload();
        return;
      }
      sound = created;
      sound.play();
      sound.setMuted(true);
    };
    // The video still plays, though possibly muted.
    playSilence()
      .catch((error: unknown) => console.warn('No sound in silent mode', error))
      .finally(() => isMounted && finish());

    return () => {
      isMounted = false;
      sound?.unload();
    };
  }, []);
}
