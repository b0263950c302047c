import { valuesOf } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';

import type { ScormData, ScormDataResponse, ScormItem, ScormOfflineInfo } from './types';

const NEVER_SENT = [
  'cmi.total_time',
  'cmi.core.total_time',
  'cmi.session_time',
  'cmi.core.session_time',
  'cmi.interactions._count',
];

const INTERACTION = /^cmi\.interactions\.(\d+)\D(.*)$/;

const TOTAL_TIMES = [
  { name: 'cmi.total_time', unit: 'centisec', parse: DateUtils.ISODurationToCentisec },
  { name: 'cmi.core.total_time', unit: 'millisec', parse: DateUtils.convertToMs },
];

export const formatScormData = (entries: ScormDataResponse['data']): ScormData =>
  Object.fromEntries(valuesOf(entries).map(({ name, value }) => [name, value]));

export const hasUnsentValues = (item: ScormItem | undefined) =>
  !!item && (Object.keys(item.offlineData).length > 0 || item.offlineUIs.length > 0);

const formatTimeSpent = ({ data, offlineData }: ScormItem) => {
  const total = TOTAL_TIMES.find(({ name }) => offlineData[name]);
  if (!total) return { duration: 0, unit: '' };
  const { name, unit, parse } = total;
  const duration = parse(String(offlineData[name])) - parse(String(data[name] ?? ''));
  return { duration: Math.max(0, Math.round(duration)), unit };
};

const formatInteractions = (offlineData: ScormData) => {
  const lists = new Map<number, { key: string; val: ScormData[string] }[]>();
  for (const [name, val] of Object.entries(offlineData)) {
    const [, number, key = ''] = INTERACTION.exec(name) ?? [];
    if (number) lists.set(Number(number), [...(lists.get(Number(number)) ?? []), { key, val }]);
  }
  return [...lists].sort(([first], [second]) => first - second).map(([, list]) => list);
};

export const formatOfflineInfo = (item: ScormItem): ScormOfflineInfo => ({
  userstepstateId: item.userstepstateId,
  offlineUIs: item.offlineUIs,
  offlineData: Object.fromEntries(
    Object.entries(item.offlineData).filter(
      ([name]) => !NEVER_SENT.includes(name) && !INTERACTION.test(name),
    ),
  ),
  timeSpent: formatTimeSpent(item),
  interactions: formatInteractions(item.offlineData),
});
