export interface MediaLibrary {
  /** Puts a copy of a file into the device's photo library; in the browser among the downloads. */
  save(uri: string): Promise<void>;
}
