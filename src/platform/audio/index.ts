import { createAudioPlayer, setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';

import { files } from '#/platform/files';
import type { AudioService } from './types';

/** iOS refuses audio during a phone call. Playing a sound asks for it again. */
const warnOfRefusal = (error: unknown) => console.warn('The system refused audio', error);

export const audio: AudioService = {
  async enable(mixing) {
    // Android's defaults are the same. Setting them would move all sounds, also TalkBack's, from the headphones to
    // the loudspeaker.
    if (Platform.OS === 'android') return;
    try {
      await setAudioModeAsync({
        playsInSilentMode: true,
        allowsRecording: false,
        interruptionMode: mixing,
        shouldPlayInBackground: false,
        shouldRouteThroughEarpiece: false,
      });
      await setIsAudioActiveAsync(true);
    } catch (error) {
      warnOfRefusal(error);
    }
  },

  async createSound(source, onStatus, keepsSession = false) {
    const uri = typeof source === 'string' ? await files.displayUri(source) : source;
    const player = createAudioPlayer(uri, { keepAudioSessionActive: keepsSession });

    let hasFailed = false;

    const report = (status = player.currentStatus) => {
      hasFailed ||= Boolean(status.error);
      onStatus?.({
        isLoaded: status.isLoaded,
        error: status.error,
        isPlaying: status.playing,
        // iOS also reports a paused sound that hasn't been played yet as buffering.
        isBuffering: status.isBuffering && status.timeControlStatus !== 'paused',
        didJustFinish: status.didJustFinish,
        positionMillis: Math.round(status.currentTime * 1000),
        durationMillis: Math.round(status.duration * 1000),
        volume: player.volume,
      });
    };
    /** A player that has failed, as after a lost connection, stays silent until it loads its sound again. */
    const reload = () => {
      const { currentTime } = player.currentStatus;
      player.replace(uri);
      void player.seekTo(currentTime);
      hasFailed = false;
    };
    const subscription = player.addListener('playbackStatusUpdate', report);

    return {
      play() {
        try {
          if (hasFailed) reload();
          player.play();
        } catch (error) {
          warnOfRefusal(error);
        }
      },
      pause: () => player.pause(),
      stop() {
        player.pause();
        void player.seekTo(0);
      },
      seek: positionMillis => void player.seekTo(positionMillis / 1000),
      setVolume(volume) {
        player.volume = volume;
        report();
      },
      setMuted(isMuted) {
        player.muted = isMuted;
      },
      unload() {
        subscription.remove();
        // Removing a player does not silence it until it is garbage-collected.
        player.pause();
        player.remove();
      },
    };
  },
};
