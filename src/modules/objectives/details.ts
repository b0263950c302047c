import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { RULES_QUERY_PARAMS } from '#/core/profile/objectiveRules';

import type { ScreenType } from './constants';
import type { ObjectiveDetails, Perimeter } from './types';

export type PerimeterEntry = Perimeter & { completed?: boolean };

/** Ids are only unique within a type, so a path must not be looked up among the trainings. */
const isCompleted = ({ type, targetId }: Perimeter, details: ObjectiveDetails) =>
  (type === 'training' && targetId in details.completedTrainings) ||
  (type === 'objective' && targetId in details.completedObjectives);

const formatCompletionDetailsForScreen = (details: ObjectiveDetails) => {
  const list = details.perimeters.map(perimeter => ({
    ...perimeter,
    completed: isCompleted(perimeter, details),
  }));
  const remainingCount = list.filter(({ completed }) => !completed).length;
  return { list, placeholders: { count: list.length, remainingCount } };
};

const formatDurationDetailsForScreen = ({ perimeters, ruleValue, totalRuleValue }: ObjectiveDetails) => {
  const minutesSpent = totalRuleValue / 60;
  return {
    list: perimeters,
    placeholders: {
      timeTotal: DateUtils.clockFormatTime(ruleValue),
      timeToSpend: DateUtils.clockFormatTime(Math.max(0, ruleValue - minutesSpent)),
      timeSpent: DateUtils.clockFormatTime(minutesSpent),
    },
  };
};

const formatByRule = (details: ObjectiveDetails, rule: string) => {
  switch (rule) {
    case RULES_QUERY_PARAMS.FINISHED:
    case RULES_QUERY_PARAMS.FINISHED_OBJECTIVE:
      return formatCompletionDetailsForScreen(details);
    case RULES_QUERY_PARAMS.TIME_SPENT_REAL:
    case RULES_QUERY_PARAMS.TIME_SPENT_TEACHING:
      return formatDurationDetailsForScreen(details);
  }
};

/** What an open card shows; undefined for an unknown rule. */
export const formatDetailsForScreen = (
  details: ObjectiveDetails,
  rule: string,
  screenType: ScreenType,
): { title: string; list: PerimeterEntry[] } | undefined => {
  const formatted = formatByRule(details, rule);
  if (!formatted) return undefined;
  return {
    title: i18n.t(`objective_rules.${screenType}.${rule}`, formatted.placeholders),
    list: formatted.list,
  };
};
