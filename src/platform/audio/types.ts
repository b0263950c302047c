export interface SoundStatus {
  isLoaded: boolean;
  /** Why the sound cannot be played. */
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
  /** Back to the beginning, not playing. */
  stop(): void;
  seek(positionMillis: number): void;
  setVolume(volume: number): void;
  setMuted(isMuted: boolean): void;
  unload(): void;
}

export interface AudioService {
  /**
   * Lets sounds play on, also on a silenced device, as long as the application is in front. `mixing` says what
   * becomes of the sounds of other applications.
   */
  enable(mixing: 'mixWithOthers' | 'duckOthers' | 'doNotMix'): Promise<void>;
  /** `source` is an address, a file or a packaged sound. */
  createSound(source: string | number, onStatus?: (status: SoundStatus) => void): Promise<Sound>;
}
