import { type PageResponse, readPage } from '#/core/api/pages';
import { type Numeric, type ServerList, type Text, toInteger, valuesOf } from '#/core/api/values';
import type { MediaFileRequest } from '#/core/media/mediaActions';
import { device } from '#/platform/device';

import type { ListKey } from '../constants';
import type { CatalogFiltersOptions } from '../filters';

interface TrainingSummary {
  trainingId: Numeric;
  trainingTitle?: string;
  trainingDuration?: number | null;
  eduduration?: number | null;
  trainingCreateDate?: string;
  trainingImgUrl?: string | null;
  trainingImgUrlTablet?: string | null;
  type?: string;
  trainingCatalogname?: string | null;
  trainingfavoriteId?: Numeric | null;
  isRecommended?: Numeric;
  sessionsubscribe_permission?: boolean;
  sessionAvailabilityType?: Text | false;
  nbRegisteredUsers?: number | null;
  nbComments?: number;
}

interface CategoryResponse {
  trainingcategoryId: Numeric;
  trainingcategoryName: string;
  imageUrl?: string;
  nbInCategory?: number;
}

export interface SearchResponse
  extends PageResponse<TrainingSummary>, Partial<Record<Lowercase<ListKey>, ServerList<TrainingSummary>>> {
  categories?: ServerList<{ parent?: CategoryResponse | null }>;
  mostUsedKeywords?: ServerList<{ id: number; name: string }>;
  skills?: ServerList<{ id: number; title: string }>;
  locations?: ServerList<{ sessionLocationName: string }>;
  languages?: ServerList<{ sessionIdLanguage: Numeric; sessionLanguageTraduce: string }>;
  maxTrainingPrice?: Numeric | null;
  followedMyGroups?: ServerList<{ id: Numeric; name: string; avatar?: string }>;
  myfavoritesIds?: ServerList<Numeric>;
}

const formatListItem = (summary: TrainingSummary) => ({
  duration: summary.trainingDuration || (summary.eduduration ?? summary.trainingDuration),
  trainingCreateDate: summary.trainingCreateDate,
  title: summary.trainingTitle,
  trainingImgUrl: device.isTablet ? summary.trainingImgUrlTablet : summary.trainingImgUrl,
  type: summary.type,
  externalCatalogName: summary.trainingCatalogname || '',
  trainingFavoriteId: summary.trainingfavoriteId,
  isRecommended: summary.isRecommended,
  sessionSubscribePermission: summary.sessionsubscribe_permission,
  sessionAvailabilityType: (summary.sessionAvailabilityType || '').replace('-', '_'),
  nbRegistered: summary.nbRegisteredUsers || 0,
  nbComments: summary.nbComments,
});

export type CatalogTrainingListItem = ReturnType<typeof formatListItem>;

export const formatTrainingList = (summaries: ServerList<TrainingSummary>) => {
  const list: number[] = [];
  const items: Record<string, CatalogTrainingListItem> = {};
  const images: MediaFileRequest[] = [];
  for (const summary of valuesOf(summaries)) {
    const id = toInteger(summary.trainingId);
    const item = formatListItem(summary);
    list.push(id);
    items[id] = item;
    if (item.trainingImgUrl) images.push({ remoteUri: item.trainingImgUrl, fileName: `training-${id}` });
  }
  return { list, items, images };
};

const formatCategory = (category: CategoryResponse) => ({
  id: toInteger(category.trainingcategoryId),
  name: category.trainingcategoryName,
  imageUrl: category.imageUrl,
  nbInCategory: category.nbInCategory,
});

const formatFiltersOptions = (response: SearchResponse): CatalogFiltersOptions => {
  const { categories, mostUsedKeywords, skills, locations, languages, followedMyGroups } = response;
  const maxTrainingPrice = toInteger(response.maxTrainingPrice);
  return {
    ...(categories != null && {
      categories: valuesOf(categories).flatMap(({ parent }) => (parent ? [formatCategory(parent)] : [])),
    }),
    ...(mostUsedKeywords != null && {
      keywords: valuesOf(mostUsedKeywords).map(({ id, name }) => ({ id, name })),
    }),
    ...(skills != null && { skills: valuesOf(skills).map(({ id, title }) => ({ id, name: title })) }),
    ...(locations != null && {
      locations: valuesOf(locations).map(location => ({ value: location.sessionLocationName })),
    }),
    ...(languages != null && {
      languages: valuesOf(languages).map(language => ({
        value: language.sessionIdLanguage,
        translationKey: language.sessionLanguageTraduce,
      })),
    }),
    ...(maxTrainingPrice > 0 && { maxTrainingPrice }),
    ...(followedMyGroups != null && {
      followedByMyGroups: valuesOf(followedMyGroups).map(({ id, name, avatar }) => ({
        id: toInteger(id),
        name,
        avatar,
      })),
    }),
  };
};

export const formatTrainings = (response: SearchResponse) => {
  const { entries, ...paging } = readPage(response);
  return {
    ...paging,
    ...formatTrainingList(entries),
    filtersOptions: formatFiltersOptions(response),
  };
};
