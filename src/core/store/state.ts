/** The type is available to selectors in every layer; the reducer itself is assembled in `root`. */
export type { RootState } from '#/root/store/rootReducer';
