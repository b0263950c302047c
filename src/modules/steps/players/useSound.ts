import { useEffect, useEffectEvent, useState } from 'react';

import { audio } from '#/platform/audio';
import type { Sound, SoundStatus } from '#/platform/audio/types';
import { keepAwake } from '#/platform/keepAwake';

/** Loads a sound without starting it, and unloads it on unmount. `status` is missing until it can be played. */
export function useSound(src: string, onFinish: () => void) {
  const [sound, setSound] = useState<Sound>();
  const [status, setStatus] = useState<SoundStatus>();
  const finish = useEffectEvent(onFinish);

  useEffect(() => {
    let isMounted = true;
    let loaded: Sound | undefined;
    let hadFinished = false;

    const receive = (next: SoundStatus) => {
      if (!isMounted) return;
      if (next.error) console.warn(`FATAL PLAYER ERROR: ${next.error}`);
      if (!next.isLoaded) {
        // On Android, a sound that fails is no longer loaded. It would seem to play on, and keep the screen on.
        if (next.error) setStatus(last => last && { ...last, isPlaying: false });
        return;
      }
      setStatus(next);
      const isNewEnd = next.didJustFinish && !hadFinished;
      hadFinished = next.didJustFinish;
      if (!isNewEnd) return;
      finish();
      loaded?.stop();
    };
    const load = async () => {
      await audio.enable('doNotMix');
      loaded = await audio.createSound(src.replace(/\s/g, '%20'), receive);
      if (isMounted) setSound(loaded);
      else loaded.unload();
    };

    load().catch((error: unknown) => console.warn('The sound cannot be loaded', error));
    return () => {
      isMounted = false;
      loaded?.unload();
    };
  }, [src]);

  const isPlaying = status?.isPlaying ?? false;
  useEffect(() => (isPlaying ? keepAwake() : undefined), [isPlaying]);

  return { sound, status };
}
