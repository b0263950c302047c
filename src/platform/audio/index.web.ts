import { files } from '#/platform/files';
import type { AudioService } from './types';

const STATUS_EVENTS = [
  'loadedmetadata',
  'play',
  'playing',
  'pause',
  'waiting',
  'seeked',
  'timeupdate',
  'volumechange',
  'ended',
  'error',
];

export const audio: AudioService = {
  // Browsers have no audio session to configure.
  async enable() {},

  async createSound(source, onStatus) {
    const element = new Audio(await files.displayUri(String(source)));

    const report = ({ type }: Event) =>
      onStatus?.({
        isLoaded: element.readyState >= element.HAVE_METADATA,
        error: element.error && `Media error ${element.error.code}`,
        isPlaying: !element.paused && !element.ended,
        isBuffering: !element.paused && element.readyState < element.HAVE_FUTURE_DATA,
        didJustFinish: type === 'ended',
        positionMillis: Math.round(element.currentTime * 1000),
        durationMillis: Number.isFinite(element.duration) ? Math.round(element.duration * 1000) : 0,
        volume: element.volume,
      });
    const listening = new AbortController();
    for (const type of STATUS_EVENTS) element.addEventListener(type, report, { signal: listening.signal });

    return {
      // Rejects when a pause interrupts it; real failures arrive as "error" events.
      play: () => void element.play().catch(() => {}),
      pause: () => element.pause(),
      stop() {
        element.pause();
        element.currentTime = 0;
      },
      seek(positionMillis) {
        element.currentTime = positionMillis / 1000;
      },
      setVolume(volume) {
        element.volume = volume;
      },
      setMuted(isMuted) {
        element.muted = isMuted;
      },
      unload() {
        listening.abort();
        element.removeAttribute('src');
        element.load();
      },
    };
  },
};
