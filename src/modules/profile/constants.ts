export const PROFILE_FLAGS = {
  loading: 'PROFILE_LOADING',
  refreshing: 'PROFILE_REFRESHING',
  error: 'PROFILE_ERROR',
  uploadingPicture: 'PROFILE_IMAGE_LOADING',
  removingImageCache: 'REMOVE_IMAGE_CACHE_LOADING',
  openingCertificate: 'CERTIFICATE_LOADING',
  refreshingTerms: 'TERMS_REFRESHING',
} as const;
