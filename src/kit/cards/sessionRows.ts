import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { textRuns } from '#/kit/text/textRuns';

import type { ListCardRow } from './ListCard.types';

type SessionSummary = {
  sessionStartDate?: string | null;
  sessionEndDate?: string | null;
  sessionPlace?: string | null;
};

const formatSessionDate = (date: string | null | undefined) =>
  textRuns.wrapTextInBold(DateUtils.formatDate(date) || '-');

/** The rows of an upcoming session's `ListCard`: its dates, then its place if it has one. */
export const formatSessionRows = ({ sessionStartDate, sessionEndDate, sessionPlace }: SessionSummary) => {
  const dates = i18n.t('from_to_date', {
    startDate: formatSessionDate(sessionStartDate),
    endDate: formatSessionDate(sessionEndDate),
  });
  const rows: ListCardRow[] = [{ iconName: 'calendar', text: textRuns.formatMediumText(dates) }];
  if (sessionPlace) rows.push({ iconName: 'place', text: sessionPlace });
  return rows;
};
