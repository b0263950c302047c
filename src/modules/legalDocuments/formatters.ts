import type { PageResponse } from '#/core/api/pages';
import { type Id, type ServerList, type Text, valuesOf } from '#/core/api/values';

interface FiltersResponse {
  trainings?: ServerList<{ id: Id; title: string }>;
  path?: ServerList<{ id: Id; name: string }>;
  types?: ServerList<{ id: Id; name: string }>;
}

interface DocumentResponse {
  id: Id;
  type?: Text;
  trainingTitle?: Text;
  trainingPathTitle?: Text;
  sendingDate?: Text;
}

export interface LegalDocumentsResponse extends PageResponse<DocumentResponse> {
  filters?: FiltersResponse | null;
}

export interface LegalDocument {
  type: string;
  trainingTitle: string;
  trainingPathTitle: string;
  sendingDate: string | null;
}

export type FilterOption = { title: string; value: Id };

export interface LegalDocumentsFiltersOptions {
  trainings?: FilterOption[];
  trainingPaths?: FilterOption[];
  types?: FilterOption[];
}

const fromNamed = ({ id, name }: { id: Id; name: string }) => ({ title: name, value: id });

const formatFiltersOptions = ({ trainings, path, types }: FiltersResponse): LegalDocumentsFiltersOptions => ({
  ...(trainings != null && { trainings: valuesOf(trainings).map(({ id, title }) => ({ title, value: id })) }),
  ...(path != null && { trainingPaths: valuesOf(path).map(fromNamed) }),
  ...(types != null && { types: valuesOf(types).map(fromNamed) }),
});

export const formatLegalDocuments = ({ metadata, data, filters }: LegalDocumentsResponse) => {
  const entries = valuesOf(metadata && data).map((entry): [number, LegalDocument] => [
    Number(entry.id),
    {
      type: entry.type ?? '',
      trainingTitle: entry.trainingTitle ?? '',
      trainingPathTitle: entry.trainingPathTitle ?? '',
      sendingDate: entry.sendingDate || null,
    },
  ]);
  return {
    list: entries.map(([id]) => id),
    items: Object.fromEntries(entries),
    nextCursor: metadata?.next_cursor ?? '',
    numberOfResults: metadata?.items_number ?? 0,
    filtersOptions: formatFiltersOptions(filters ?? {}),
  };
};
