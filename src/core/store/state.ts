/** The state's type, for selectors everywhere; the state itself is put together in the root. */
export type { RootState } from '#/root/store/rootReducer';
