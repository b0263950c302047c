export interface SoundStatus {
  isLoaded: boolean;
  /** The playback error, if any. */
  error: string | null;
  isPlaying: boolean;
  isBuffering: boolean;
  didJustFinish: boolean;
  positionMillis: number;
  durationMillis: number;
  /** From 0 to 1. */
  volume: number;
}

export interface Sound {
  play(): void;
  pause(): void;
  /** Pauses and rewinds. */
  stop(): void;
  seek(positionMillis: number): void;
  setVolume(volume: number): void;
  setMuted(isMuted: boolean): void;
  unload(): void;
}

export interface AudioService {
  /** Enables foreground playback, even in silent mode. iOS only: `mixing` says how to treat other apps' audio. */
  enable(mixing: 'mixWithOthers' | 'duckOthers' | 'doNotMix'): Promise<void>;
  /**
   * `source` is a URL, a file or a bundled sound. On iOS, a sound that ends gives the audio back to other apps,
   * which also stops the app's videos. `keepsSession` prevents that.
   */
  createSound(
    source: string | number,
    onStatus?: (status: SoundStatus) => void,
    keepsSession?: boolean,
  ): Promise<Sound>;
}
