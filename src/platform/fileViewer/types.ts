export interface FileViewer {
  /** Opens the system's share sheet. In the browser, downloads the file. */
  share(uri: string): Promise<void>;
  /** Android: opens the file in another app; does nothing if there is none for it. In the browser, downloads it. */
  open(uri: string, mediaType: string): Promise<void>;
}
