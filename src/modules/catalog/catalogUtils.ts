import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { textRuns } from '#/kit/text/textRuns';

import { MODULES_TYPES, PHYSICAL_MODULE_TYPES } from './constants';

export const getPhysicalModuleType = (remoteCount: number, physicalCount: number) => {
  if (remoteCount > 0 && physicalCount === 0) return PHYSICAL_MODULE_TYPES.REMOTE;
  if (physicalCount > 0 && remoteCount === 0) return PHYSICAL_MODULE_TYPES.PHYSICAL;
  return PHYSICAL_MODULE_TYPES.PHYSCAL_REMOTE;
};

export const getModuleIllustration = (type: string, physicalType?: string) => {
  if (type === MODULES_TYPES.ONLINE) return illustrations['module-online'];
  if (physicalType === PHYSICAL_MODULE_TYPES.PHYSICAL) return illustrations['module-instructor'];
  if (physicalType === PHYSICAL_MODULE_TYPES.REMOTE) return illustrations['module-remote'];
  return illustrations['module-physical'];
};

/** A session's start and end on two lines, with the dates in medium weight. */
export const formatDates = (startDate: string, endDate: string) => {
  const start = DateUtils.formatDate(startDate);
  const end = DateUtils.formatDate(endDate);
  if (!start || !end) return '';
  const text = i18n.t('session_dates', {
    sessionStartDate: `${textRuns.wrapTextInBold(start)}\n`,
    sessionEndDate: textRuns.wrapTextInBold(end),
  });
  return textRuns.formatMediumText(text.replace('\n ', '\n'));
};

export const getLanguageName = (key?: string | null) => (key ? i18n.t(`languages.${key}`) : null);
