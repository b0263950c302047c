/** Values by key; null removes the key. */
export type Batch = Record<string, string | null>;

export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  /** Every entry whose key starts with the prefix. */
  readAll(prefix: string): Promise<Map<string, string>>;
  /** Applies all changes or none, even if the app is killed meanwhile. */
  writeBatch(batch: Batch): Promise<void>;
  keys(): Promise<string[]>;
}
