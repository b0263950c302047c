import { createSelector } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { RootState } from '#/core/store/state';

/** Pending evaluations, formatted for display. */
export const pendingEvaluationsSelector = createSelector(
  [(state: RootState) => state.evaluations.list, (state: RootState) => state.evaluations.items],
  (list, items) =>
    list.flatMap(evaluationId => {
      const evaluation = items[evaluationId];
      if (!evaluation) return [];
      const { date, name, trainingName, type } = evaluation;
      return {
        evaluationId,
        date: DateUtils.formatDate(date, i18n.t('date_day_format')),
        name,
        trainingName,
        type: i18n.t(`${type}_evaluation`),
      };
    }),
);
