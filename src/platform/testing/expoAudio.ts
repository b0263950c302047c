import { EventEmitter } from 'node:events';

import type { AudioMode, AudioPlayerOptions, AudioStatus } from 'expo-audio';
import { Platform } from 'react-native';

/** The session that all sounds and videos of an iOS app share. */
export const audioSession = { isActive: false, isTakenByCall: false };

/** Where Android plays all sounds, also those of other apps. */
export const androidOutput = { isLoudspeakerForced: false };

const activate = () => {
  if (audioSession.isTakenByCall) throw new Error('Session activation failed');
  audioSession.isActive = true;
};

class MockPlayer {
  currentStatus: Partial<AudioStatus> = {
    playing: false,
    currentTime: 0,
    duration: 60,
    // As on iOS, until the sound is played.
    isBuffering: true,
    timeControlStatus: 'paused',
  };
  volume = 1;
  muted = false;
  private events = new EventEmitter();

  constructor(private keepsSession: boolean) {}

  addListener(event: string, listener: (status: Partial<AudioStatus>) => void) {
    this.events.on(event, listener);
    return { remove: () => this.events.off(event, listener) };
  }

  report(change: Partial<AudioStatus>, didJustFinish = false) {
    Object.assign(this.currentStatus, change);
    this.events.emit('playbackStatusUpdate', { ...this.currentStatus, didJustFinish });
  }

  play() {
    activate();
    if (!this.currentStatus.error)
      this.report({ playing: true, isBuffering: false, timeControlStatus: 'playing' });
  }

  pause() {
    this.report({ playing: false });
    this.releaseSession();
  }

  end() {
    this.report({ playing: false }, true);
    this.releaseSession();
  }

  replace = () => this.report({ isLoaded: true, error: null, currentTime: 0 });
  seekTo = async (currentTime: number) => this.report({ currentTime });
  remove = () => void players.splice(players.indexOf(this), 1);

  private releaseSession() {
    if (!this.keepsSession && !players.some(player => player.currentStatus.playing)) {
      audioSession.isActive = false;
    }
  }
}

export const players: MockPlayer[] = [];

export function createAudioPlayer(
  _source: unknown,
  { keepAudioSessionActive = false }: AudioPlayerOptions = {},
) {
  const player = new MockPlayer(keepAudioSessionActive);
  players.push(player);
  return player;
}

export const setAudioModeAsync = async ({ shouldRouteThroughEarpiece = false }: Partial<AudioMode>) => {
  if (Platform.OS === 'android') androidOutput.isLoudspeakerForced = !shouldRouteThroughEarpiece;
};
export const setIsAudioActiveAsync = async () => activate();
