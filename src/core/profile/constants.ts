/** Where a new profile picture comes from. */
export const UPLOAD_TYPE = { TAKE_PHOTO: 'take_photo', CHOOSE_PHOTO: 'choose_photo' } as const;
export type UploadType = (typeof UPLOAD_TYPE)[keyof typeof UPLOAD_TYPE];

export const FLAGS = {
  LOADING_REQUEST_ACCOUNT_DELETION: 'profile/REQUEST_ACCOUNT_DELETION_LOADING',
} as const;

/** The name under which the flag is written and read. */
export const getFlag = (name: keyof typeof FLAGS) => `profile/${FLAGS[name]}` as const;
