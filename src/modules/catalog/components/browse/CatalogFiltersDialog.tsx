import { Analytics } from '#/core/services/Analytics';
import { useAppSelector } from '#/core/store/hooks';
import { FiltersDialog } from '#/kit/filters/FiltersDialog';

import { type CatalogFilters, getDefaultFiltersValue } from '../../filters';
import {
  type CatalogFiltersForm,
  catalogSelectedFiltersSelector,
  filtersGenerator,
  hasFiltersGenerator,
  selectedFiltersValueSelector,
  selectedTrainingListFiltersValueSelector,
  trainingsListSelectedFiltersSelector,
} from '../../selectors/filters';
import { FilterFields } from './FilterFields';

export interface DialogVisibility {
  show: boolean;
  onClose: () => void;
}

interface ConnectedDialogProps extends DialogVisibility {
  catalogSection?: string;
  onApplyFilters: (filters: CatalogFilters) => void;
}

/** A filter that is not offered has its default value. */
const toFilters = (form: CatalogFiltersForm): CatalogFilters => {
  const defaults = getDefaultFiltersValue();
  return {
    search: form.search.value,
    sort: form.sort.value,
    certifying: form.certifying.value,
    categories: form.categories?.value ?? defaults.categories,
    followedByMyGroups: form.followedByMyGroups?.value ?? defaults.followedByMyGroups,
    keywords: form.keywords?.value ?? defaults.keywords,
    skills: form.skills?.value ?? defaults.skills,
    type: form.type?.value ?? defaults.type,
    sessionDate: form.sessionDate?.value ?? defaults.sessionDate,
    sessionLocation: form.sessionLocation?.value ?? defaults.sessionLocation,
    sessionLanguage: form.sessionLanguage?.value ?? defaults.sessionLanguage,
    price: form.price?.value ?? defaults.price,
  };
};

function CatalogFiltersDialog({
  filters,
  hasFilters,
  catalogSection,
  onApplyFilters,
  ...visibility
}: ConnectedDialogProps & { filters: CatalogFiltersForm; hasFilters: boolean }) {
  const apply = (draft: CatalogFilters) => {
    const applied = { ...draft, search: filters.search.value, catalogSection };
    Analytics.logEvent('Apply Catalog filters', applied);
    onApplyFilters(applied);
  };
  return (
    <FiltersDialog {...visibility} filters={toFilters(filters)} onApply={apply}>
      {({ draft, set, setDraft }) => (
        <FilterFields
          form={filters}
          draft={draft}
          set={set}
          onReset={hasFilters ? () => setDraft(getDefaultFiltersValue()) : undefined}
        />
      )}
    </FiltersDialog>
  );
}

const homeFormSelector = filtersGenerator(selectedFiltersValueSelector);
const homeHasFiltersSelector = hasFiltersGenerator(catalogSelectedFiltersSelector);

export function CatalogHomeFiltersDialog(props: ConnectedDialogProps) {
  return (
    <CatalogFiltersDialog
      {...props}
      filters={useAppSelector(homeFormSelector)}
      hasFilters={useAppSelector(homeHasFiltersSelector)}
    />
  );
}

const listFormSelector = filtersGenerator(selectedTrainingListFiltersValueSelector);
const listHasFiltersSelector = hasFiltersGenerator(trainingsListSelectedFiltersSelector);

export function TrainingsListFiltersDialog(props: ConnectedDialogProps) {
  return (
    <CatalogFiltersDialog
      {...props}
      filters={useAppSelector(listFormSelector)}
      hasFilters={useAppSelector(listHasFiltersSelector)}
    />
  );
}
