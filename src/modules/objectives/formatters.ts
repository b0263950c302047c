import { type PageResponse, readPage } from '#/core/api/pages';
import { type Numeric, type ServerList, type Text, valuesOf } from '#/core/api/values';

import { PERIMETER_TYPES, type PerimeterType } from './constants';
import type {
  FiltersOptions,
  LevelsRecord,
  Objective,
  ObjectiveDetails,
  ObjectiveLevel,
  Perimeter,
} from './types';

interface ObjectiveResponse {
  objectiveUserId: Numeric;
  objectiveId: number;
  objectiveTitle: string;
  objectiveImgUrl?: Text;
  objectiveStartDate?: Text;
  objectiveEndDate?: Text;
  objectiveProgress?: number | null;
  objectivePoints?: number | null;
  objectiveGamification?: boolean | number | null;
  rule: string;
}

export interface ObjectivesResponse extends PageResponse<ObjectiveResponse> {
  filters?: { points?: { higher?: Numeric | null } | null } | null;
}

export interface LevelsResponse extends Partial<Omit<LevelsRecord, 'data'>> {
  objectiveLevels?: ServerList<ObjectiveLevel>;
}

interface PerimeterResponse {
  objectivePerimeterType: string;
  objectiveTargetId: Numeric;
  objectivePerimeterImgUrl?: Text;
  trainingTitle?: Text;
  trainingPathTitle?: Text;
  trainingCategoryTitle?: Text;
  objectiveRecursivePerimeterTitle?: Text;
}

export interface DetailsResponse {
  objectiveData?: ServerList<{
    perimeters?: ServerList<PerimeterResponse>;
    objectiveRuleValue?: Numeric | null;
  }>;
  trainingsData?: ServerList<{
    trainingId: Numeric;
    finishDate?: Text;
    ObjectiveRuleCurrentValue?: number | null;
  }>;
  objectivesOfObjectiveData?: ServerList<{ objectiveId: Numeric; objectiveCompletedDate?: Text }>;
  totalRuleValue?: Numeric | null;
}

const formatObjective = (entry: ObjectiveResponse): Objective => ({
  objectiveId: entry.objectiveId,
  title: entry.objectiveTitle,
  imgUrl: entry.objectiveImgUrl ?? '',
  startDate: entry.objectiveStartDate ?? null,
  endDate: entry.objectiveEndDate ?? null,
  progress: entry.objectiveProgress || 0,
  rule: entry.rule,
  points: (entry.objectiveGamification && entry.objectivePoints) || 0,
  detailsState: 'closed',
});

const formatFiltersOptions = ({ filters }: ObjectivesResponse): FiltersOptions => {
  const maxPoints = parseInt(String(filters?.points?.higher), 10);
  return maxPoints > 0 ? { maxPoints } : {};
};

export const formatObjectives = (response: ObjectivesResponse) => {
  const { entries: objectives, ...paging } = readPage(response);
  const entries = objectives.map(entry => [Number(entry.objectiveUserId), formatObjective(entry)] as const);
  return {
    list: entries.map(([key]) => key),
    items: Object.fromEntries(entries),
    images: entries.flatMap(([key, { imgUrl }]) =>
      imgUrl ? { remoteUri: imgUrl, fileName: `objective-${key}` } : [],
    ),
    ...paging,
    filtersOptions: formatFiltersOptions(response.metadata && response.data != null ? response : {}),
  };
};

export const formatLevels = (response: LevelsResponse): LevelsRecord => ({
  currentUserLevel: response.currentUserLevel ?? null,
  currentLevelXp: response.currentLevelXp || null,
  data: valuesOf(response.objectiveLevels),
});

const TITLE_FIELDS = {
  training: 'trainingTitle',
  training_path: 'trainingPathTitle',
  training_category: 'trainingCategoryTitle',
  objective: 'objectiveRecursivePerimeterTitle',
} as const satisfies Record<PerimeterType, keyof PerimeterResponse>;

/** Skips unknown types and repeated targets. */
const formatPerimeters = (rows: PerimeterResponse[]) => {
  const perimeters: Perimeter[] = [];
  for (const row of rows) {
    const type = PERIMETER_TYPES.find(known => known === row.objectivePerimeterType);
    const targetId = Number(row.objectiveTargetId);
    if (!type || perimeters.some(added => added.type === type && added.targetId === targetId)) continue;
    perimeters.push({
      type,
      targetId,
      title: row[TITLE_FIELDS[type]] ?? '',
      imageUrl: row.objectivePerimeterImgUrl ?? '',
    });
  }
  return perimeters;
};

export const formatDetails = (response: DetailsResponse): ObjectiveDetails => {
  const [objective] = valuesOf(response.objectiveData);
  return {
    perimeters: formatPerimeters(valuesOf(objective?.perimeters)),
    ruleValue: Number(objective?.objectiveRuleValue ?? 0),
    totalRuleValue: Number(response.totalRuleValue ?? 0),
    completedTrainings: Object.fromEntries(
      valuesOf(response.trainingsData).map(entry => [
        Number(entry.trainingId),
        { completedDate: entry.finishDate, currentValue: entry.ObjectiveRuleCurrentValue },
      ]),
    ),
    completedObjectives: Object.fromEntries(
      valuesOf(response.objectivesOfObjectiveData).map(entry => [
        Number(entry.objectiveId),
        { completedDate: entry.objectiveCompletedDate },
      ]),
    ),
  };
};
