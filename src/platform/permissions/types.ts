export type Permission =
  | 'camera'
  | 'microphone'
  | 'photoLibrary'
  /** Android: reading and writing shared files. */
  | 'storage'
  /** iOS: the consent to tracking across apps. */
  | 'tracking';

/** "limited": the user granted access to selected photos only. */
export type PermissionAnswer = 'granted' | 'limited' | 'denied';

export interface Permissions {
  /**
   * Requests the undecided permissions and returns the results in order. Permissions the OS doesn't have
   * count as granted.
   */
  request(permissions: Permission[]): Promise<PermissionAnswer[]>;
}
