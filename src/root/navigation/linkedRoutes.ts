import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { getStepTypeName } from '#/core/content/stepUtils';
import { i18n } from '#/core/i18n/i18n';
import type { RouteName } from '#/core/navigation/routes';
import type { RootState } from '#/core/store/state';
import { getStore } from '#/core/store/store';
import { customizationSelectorFormatted, isCatalogActivatedSelector } from '#/kit/theme/customization';
import { isBexaActivatedSelector } from '#/modules/coach';
import { hasAccessToCommunitySelector } from '#/modules/community';
import { isNewsConfigActivated } from '#/modules/news';
import type { TextKey } from '#/translations/table';

/** The routes of each module that a company can switch off. */
const MODULES: { isOn: (state: RootState) => unknown; routes: RouteName[] }[] = [
  { isOn: isBexaActivatedSelector, routes: ['Bot'] },
  { isOn: isNewsConfigActivated, routes: ['News'] },
  { isOn: settingGenerator('objectives', 'activated'), routes: ['Objectives'] },
  {
    isOn: state => customizationSelectorFormatted(state).sprintActivated,
    routes: ['SprintLaunch', 'Sprint', 'StepSprint', 'SprintResult'],
  },
  {
    isOn: isCatalogActivatedSelector,
    routes: [
      'CatalogStack',
      'Catalog',
      'TrainingsList',
      'CatalogTraining',
      'CatalogDescription',
      'CatalogShareTrainingByEmail',
      'CatalogShareTrainingOnCommunity',
      'CatalogShareTrainingOnCommunitySelectBoard',
    ],
  },
  {
    isOn: hasAccessToCommunitySelector,
    routes: [
      'Forum',
      'Loading',
      'Talk1',
      'Talk2',
      'Search',
      'CommunitySearch',
      'EditMessage',
      'MembersList',
      'Message',
      'AnsweredMessage',
      'CatalogShareTrainingOnCommunity',
      'CatalogShareTrainingOnCommunitySelectBoard',
    ],
  },
];

export const isSwitchedOff = (name: RouteName) => {
  const state = getStore()?.getState();
  return MODULES.some(({ isOn, routes }) => routes.includes(name) && state && !isOn(state));
};

const FALLBACK_TITLES: Partial<Record<RouteName, TextKey>> = {
  TrainingEnd: 'training',
  CatalogTraining: 'training',
  TrainingsList: 'catalog',
  Questions: 'questions',
  EvaluationQuestions: 'evaluation',
  Sessions: 'facetoface_sessions',
  SessionDetail: 'facetoface_sessions',
  Assessments: 'my_assessments',
  MembersList: 'members_list_title.default',
  Message: 'message',
  News: 'news',
};

/** These screens take their heading from the `title` param, which a link may leave out. */
export const getFallbackTitle = (name: RouteName, params: Record<string, unknown>) => {
  if (name === 'Step' || name === 'StepSprint') return getStepTypeName(String(params.stepType));
  const key = FALLBACK_TITLES[name];
  return key && i18n.t(key);
};
