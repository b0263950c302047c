export interface MediaLibrary {
  /** Copies a file to the photo library. In the browser, downloads it. */
  save(uri: string): Promise<void>;
}
