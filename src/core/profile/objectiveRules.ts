/** The backend's names for objective completion rules. */
export const RULES_QUERY_PARAMS = {
  FINISHED: 'finished',
  FINISHED_OBJECTIVE: 'finished_objective',
  TIME_SPENT_REAL: 'timespent_real',
  TIME_SPENT_TEACHING: 'timespent_eduduration',
} as const;
