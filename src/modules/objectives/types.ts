import type { PerimeterType } from './constants';

export interface Perimeter {
  title: string;
  imageUrl: string;
  type: PerimeterType;
  targetId: number;
}

export interface ObjectiveDetails {
  perimeters: Perimeter[];
  completedTrainings: Record<string, { completedDate?: string | null; currentValue?: number | null }>;
  completedObjectives: Record<string, { completedDate?: string | null }>;
  /** The target; minutes for the time rules. */
  ruleValue: number;
  /** What the learner has reached; seconds for the time rules. */
  totalRuleValue: number;
}

/** One learner's assignment of an objective. It is stored under the assignment's id. */
export interface Objective {
  objectiveId: number;
  title: string;
  imgUrl: string;
  startDate?: string | null;
  endDate?: string | null;
  progress: number;
  rule: string;
  points: number;
  detailsState: 'loading' | 'opened' | 'closed';
  details?: ObjectiveDetails;
  detailsLastFetchDate?: number;
}

export interface ObjectiveLevel {
  levelId: number;
  /** The title. */
  level: string;
  objectiveLevelImgUrl: string;
  pointsrequired: number;
  /** Empty on the top level. */
  nextLevelRequiredPoints: number | '';
}

export interface LevelsRecord {
  /** The id of the learner's level; null below the first. */
  currentUserLevel: number | null;
  currentLevelXp: number | null;
  data: ObjectiveLevel[];
}

export interface FiltersOptions {
  maxPoints?: number;
}
