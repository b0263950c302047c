import type { ScormItems } from '#/core/content/scormUtils';
import { getDownloadIcon, getDownloadIconColor } from '#/core/content/stepUtils';
import { i18n } from '#/core/i18n/i18n';
import type { IconName } from '#/fonts/icons/IconName';

import { formatStepForTrainingView } from '../steps/formatters';
import type { StepsState } from '../steps/reducer';
import type { StepsTabRow } from '../steps/types';
import type { Id } from '../types';
import type { ModulesState } from './reducer';
import type { ModuleItem, StepsTabSection } from './types';

export const getModuleById = (modules: ModulesState, id: Id) => modules.items[id];

const getModuleStatus = (state: string | undefined) => (state === 'notstarted' ? 'pending' : state);

const getModuleSubtitle = ({ state }: ModuleItem) =>
  i18n.t(state === 'locked' ? 'step_sub_locked' : 'step_sub_to_do');

const getSessionIcon = (sessionType: string | null | undefined): IconName => {
  if (sessionType === 'face-to-face') return 'place';
  return sessionType === 'virtual' ? 'video-solid' : 'calendar';
};

const formatSessionsRow = (moduleId: number, item: ModuleItem, isConnected: boolean): StepsTabRow => {
  const { state, downloadState } = item;
  const canAccessUI = isConnected || downloadState === 'terminated';
  return {
    id: moduleId,
    title: i18n.t('show_sessions'),
    moduleTitle: item.title ?? '',
    type: 'sessions',
    status: getModuleStatus(state),
    subtitle: getModuleSubtitle(item),
    icon: getSessionIcon(item.selectedSessionType),
    downloadable: true,
    downloadState,
    dowwnloadIcon: getDownloadIcon(true, downloadState),
    dowwnloadIconColor: getDownloadIconColor(true, downloadState),
    canAccessUI,
    canAccess: canAccessUI && state !== 'locked',
    canDownload: isConnected && downloadState !== 'in_progress',
  };
};

export const formatModuleForTrainingView = (
  moduleId: number,
  modules: ModulesState,
  steps: StepsState,
  scorm: ScormItems,
  isConnected: boolean,
): StepsTabSection | undefined => {
  const item = getModuleById(modules, moduleId);
  if (!item) return undefined;
  const { type, title = '', stepsList = [] } = item;
  const data = stepsList.flatMap(id => formatStepForTrainingView(id, steps, scorm, isConnected) ?? []);
  if (type === 'physical') data.push(formatSessionsRow(moduleId, item, isConnected));
  return { type, title, data };
};
