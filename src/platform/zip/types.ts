export interface Zip {
  /**
   * Unpacks an archive off the JavaScript thread and returns `target`. Both are plain paths. Rejects without
   * writing anything if the archive holds no files or an entry would leave `target`.
   */
  unzip(archive: string, target: string): Promise<string>;
}
