export const ITEMS_PER_PAGE = 20;

/** The tabs of "MyTrainingPaths", as its `initialTabIndex` names them. */
export const TAB_INDEXES = { NOT_STARTED: 0, ONGOING: 1, FINISHED: 2 } as const;

export type PathProgress = 'notstarted' | 'ongoing' | 'finished';
