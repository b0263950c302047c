import { listFlags } from '#/core/store/paging';

export const NB_LEGAL_DOCUMENTS_PER_FETCH = 30;

export const FLAGS = {
  ...listFlags('LEGAL_DOCUMENTS'),
  downloading: 'LEGAL_DOCUMENTS_DOWNLOADING',
} as const;
