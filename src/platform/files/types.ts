export type FileDetails = { exists: boolean; size: number };

export type DownloadOptions = { headers?: Record<string, string> };

/** Header names are in lower case. */
export type DownloadReply = { status: number; headers: Record<string, string> };

export interface Files {
  /** Ends with "/". */
  documentDirectory: string;
  exists(uri: string): Promise<boolean>;
  info(uri: string): Promise<FileDetails>;
  /** Makes the missing parents too; fine when it is there already. */
  makeDirectory(uri: string): Promise<void>;
  /** The names in a directory. */
  list(uri: string): Promise<string[]>;
  readText(uri: string): Promise<string>;
  writeText(uri: string, text: string): Promise<void>;
  readBytes(uri: string): Promise<Uint8Array<ArrayBuffer>>;
  writeBytes(uri: string, bytes: Uint8Array): Promise<void>;
  /** Replaces what is at the new place. */
  move(from: string, to: string): Promise<void>;
  copy(from: string, to: string): Promise<void>;
  /** Removes a file, or a directory with all it holds; fine when it is absent. */
  remove(uri: string): Promise<void>;
  /** Keeps the body of any completed reply, whatever its status; rejects when there was no reply. */
  download(url: string, uri: string, options?: DownloadOptions): Promise<DownloadReply>;
  /** An address that an image or a player can show. */
  displayUri(uri: string): Promise<string>;
}
