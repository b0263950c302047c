import type { Id, Text } from '#/core/api/values';

interface FiltersResponse {
  trainings?: { id: Id; title: string }[] | null;
  path?: { id: Id; name: string }[] | null;
  types?: { id: Id; name: string }[] | null;
}

export interface LegalDocumentsResponse {
  metadata?: { next_cursor?: Text; items_number?: number | null };
  data?: { id: Id; type?: Text; trainingTitle?: Text; trainingPathTitle?: Text; sendingDate?: Text }[];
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
  ...(trainings && { trainings: trainings.map(({ id, title }) => ({ title, value: id })) }),
  ...(path && { trainingPaths: path.map(fromNamed) }),
  ...(types && { types: types.map(fromNamed) }),
});

export const formatLegalDocuments = ({ metadata, data, filters }: LegalDocumentsResponse) => {
  const entries = (metadata && data ? data : []).map((entry): [number, LegalDocument] => [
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
