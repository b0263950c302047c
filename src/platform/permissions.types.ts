export type Permission =
  | 'camera'
  | 'microphone'
  | 'photoLibrary'
  | 'photoLibraryAddOnly'
  | 'readStorage'
  | 'writeStorage'
  | 'tracking';

/** "limited": the user opened a part of the photo library. */
export type PermissionAnswer = 'granted' | 'limited' | 'denied';

export interface Permissions {
  /** Asks for those that are not decided yet; the answers come in the order of the list. */
  request(permissions: Permission[]): Promise<PermissionAnswer[]>;
}
