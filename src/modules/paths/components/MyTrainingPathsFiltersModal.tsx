import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { FiltersDialog } from '#/kit/filters/FiltersDialog';
import { FiltersHeading } from '#/kit/filters/FiltersHeading';
import { PickerFilter } from '#/kit/filters/PickerFilter';
import { SearchFilter } from '#/kit/filters/SearchFilter';

import { getDefaultFiltersValue, type TrainingPathFilters } from '../filters';
import { filtersSelector, hasFiltersSelector } from '../selectors';

interface MyTrainingPathsFiltersModalProps {
  show: boolean;
  onApplyFilters: (filters: TrainingPathFilters) => void;
  onDismiss: () => void;
}

export function MyTrainingPathsFiltersModal({
  show,
  onApplyFilters,
  onDismiss,
}: MyTrainingPathsFiltersModalProps) {
  const { search, types } = useAppSelector(filtersSelector);
  const hasFilters = useAppSelector(hasFiltersSelector);
  const filters = { search: search.value, type: types?.value ?? '' };

  return (
    <FiltersDialog show={show} filters={filters} onApply={onApplyFilters} onClose={onDismiss}>
      {({ draft, set, setDraft }) => (
        <>
          <FiltersHeading
            title={i18n.t('my_trainings_paths')}
            hasFilters={hasFilters}
            onReset={() => setDraft(getDefaultFiltersValue())}
          />
          <SearchFilter value={draft.search} onChange={set('search')} />
          {types && (
            <PickerFilter
              title={i18n.t('type').toUpperCase()}
              items={types.options}
              selectedValue={draft.type}
              onValueChange={set('type')}
            />
          )}
        </>
      )}
    </FiltersDialog>
  );
}
