export type Permission =
  | 'camera'
  | 'microphone'
  | 'photoLibrary'
  | 'photoLibraryAddOnly'
  /** Android: reading and writing shared files. */
  | 'storage'
  /** iOS: the consent to tracking across applications. */
  | 'tracking';

/** "limited": the user opened a part of the photo library. */
export type PermissionAnswer = 'granted' | 'limited' | 'denied';

export interface Permissions {
  /**
   * Asks for those that are not decided yet; the answers come in the order of the list. What the system does
   * not know is granted.
   */
  request(permissions: Permission[]): Promise<PermissionAnswer[]>;
}
