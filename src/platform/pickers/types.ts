export type PickedFile = {
  uri: string;
  name: string;
  /** The media type, such as "image/png". */
  type?: string;
  size?: number;
};

export type LibraryOptions = {
  mediaType: 'photo' | 'video' | 'mixed';
  /** Seconds. */
  videoMaxDuration?: number;
};

export type CameraOptions = {
  mediaType: 'photo' | 'video';
  /** Seconds. */
  durationLimit?: number;
};

/** Each resolves null when the user cancels, and rejects when the picker fails. */
export interface Pickers {
  pickMedia(options: LibraryOptions): Promise<PickedFile | null>;
  captureMedia(options: CameraOptions): Promise<PickedFile | null>;
  pickDocument(): Promise<PickedFile | null>;
  /** Deletes the app's copies of everything that was picked or recorded. */
  removeCopies(): Promise<void>;
}
