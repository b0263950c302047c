type Activity = 'play' | 'pause' | 'mute' | 'complete' | 'fullscreen';

/** How a player reports playback. Downloaded documents and screen recordings report nothing. */
export interface PlaybackReports {
  /** The learner has played it to the end. */
  validateStep?: () => void;
  sendActivity?: (activity: Activity) => void;
}
