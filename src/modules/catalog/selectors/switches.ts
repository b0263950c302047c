import { settingGenerator } from '#/core/company/companySettingsSelectors';
import type { RootState } from '#/core/store/state';

const switchGenerator = (section: string, key: string) => {
  const settingSelector = settingGenerator(section, key);
  return (state: RootState) => Boolean(settingSelector(state));
};

export const isCatalogShareActivatedSelector = switchGenerator('catalog', 'catalog_share_training');
export const isCatalogFavoriteActivatedSelector = switchGenerator('catalog', 'activated_favorites');
export const isRecommendedTrainingActivatedSelector = switchGenerator(
  'catalog',
  'activated_recommended_trainings',
);
export const isFollowByMyGroupActivatedSelector = switchGenerator(
  'catalog',
  'activated_followed_by_my_group',
);
export const isRecentTrainingActivatedSelector = switchGenerator('catalog', 'activated_recents');
export const isTypeFilterActivatedSelector = switchGenerator('catalog', 'filtertrainingtype');
export const areSessionFiltersActivatedSelector = switchGenerator('catalog', 'filtersessiondateandlocation');
export const isReviewsTabDeactivatedSelector = switchGenerator('catalog', 'norating');
export const areSessionsProposedSelector = switchGenerator('catalog', 'proposesessions');
export const proposeSessionsMandatorySelector = switchGenerator('catalog', 'proposesessionsmandatory');
export const areSkillsActivatedSelector = switchGenerator('skills', 'activated_skills');
export const isSessionGroupsActivatedSelector = switchGenerator('classroomsession', 'usegroupedsession');
export const arePendingSessionsOfferedSelector = switchGenerator('organism', 'registrationstatepending');
export const areValidatedSessionsOfferedSelector = switchGenerator('organism', 'registrationstatevalidated');

export const isUserAllowedToWriteReviewSelector = (state: RootState) =>
  !isReviewsTabDeactivatedSelector(state);

const showLongPressTipSelector = (state: RootState) => state.catalog.showLongPressTip;

export const shouldShowLongPressTipSelector = (state: RootState) =>
  showLongPressTipSelector(state) && isCatalogShareActivatedSelector(state);
