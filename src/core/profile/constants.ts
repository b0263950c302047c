/** Where a new profile picture comes from. */
export const UPLOAD_TYPE = { TAKE_PHOTO: 'take_photo', CHOOSE_PHOTO: 'choose_photo' } as const;
export type UploadType = (typeof UPLOAD_TYPE)[keyof typeof UPLOAD_TYPE];

const FLAGS = {
  LOADING_REQUEST_ACCOUNT_DELETION: 'profile/REQUEST_ACCOUNT_DELETION_LOADING',
} as const;

type FlagName = keyof typeof FLAGS;

/** The key under which a flag is stored; null for an unknown name. */
export function getFlag(name: FlagName): `profile/${(typeof FLAGS)[FlagName]}`;
export function getFlag(name: string): string | null;
export function getFlag(name: string) {
  const flag = Object.entries(FLAGS).find(([key]) => key === name)?.[1];
  return flag ? `profile/${flag}` : null;
}
