type FileDetails = { exists: boolean; size: number };

type DownloadOptions = { headers?: Record<string, string> };

/** Header names are in lower case. */
type DownloadReply = { status: number; headers: Record<string, string> };

export interface Files {
  /** Ends with "/". */
  documentDirectory: string;
  exists(uri: string): Promise<boolean>;
  info(uri: string): Promise<FileDetails>;
  /** Creates missing parents too. Succeeds if it already exists. Also excludes the directory from backups. */
  makeDirectory(uri: string): Promise<void>;
  /**
   * Keeps a directory and its content out of iOS backups until it is removed. Creates a missing one. Does nothing on
   * other systems, and never rejects.
   */
  excludeFromBackup(uri: string): Promise<void>;
  /** The names in a directory. */
  list(uri: string): Promise<string[]>;
  readText(uri: string): Promise<string>;
  writeText(uri: string, text: string): Promise<void>;
  readBytes(uri: string): Promise<Uint8Array<ArrayBuffer>>;
  writeBytes(uri: string, bytes: Uint8Array): Promise<void>;
  /** Overwrites the destination. */
  move(from: string, to: string): Promise<void>;
  copy(from: string, to: string): Promise<void>;
  /** Removes a file or a directory recursively. Succeeds if it doesn't exist. */
  remove(uri: string): Promise<void>;
  /** Saves the response body whatever the status. Rejects on network failure. */
  download(url: string, uri: string, options?: DownloadOptions): Promise<DownloadReply>;
  /** A URI that an image or a player can load. */
  displayUri(uri: string): Promise<string>;
}
