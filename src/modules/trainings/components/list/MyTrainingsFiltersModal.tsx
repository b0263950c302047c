import { getDefaultFiltersValue } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { FiltersDialog } from '#/kit/filters/FiltersDialog';
import { FiltersHeading } from '#/kit/filters/FiltersHeading';
import { MultiSelectFilter } from '#/kit/filters/MultiSelectFilter';
import { PickerFilter } from '#/kit/filters/PickerFilter';
import { SearchFilter } from '#/kit/filters/SearchFilter';
import { filtersSelector, hasFiltersSelector, storeSelectedFilters } from '#/modules/learning';

const SHOWN_CATEGORIES = 5;

interface MyTrainingsFiltersModalProps {
  show: boolean;
  onClose: () => void;
}

export function MyTrainingsFiltersModal({ show, onClose }: MyTrainingsFiltersModalProps) {
  const dispatch = useAppDispatch();
  const { search, categories, trainingTypes, trainingPaths } = useAppSelector(filtersSelector);
  const hasFilters = useAppSelector(hasFiltersSelector);
  const applied = {
    search: search.value,
    trainingType: trainingTypes?.value ?? '',
    trainingPath: trainingPaths?.value ?? '',
    categories: categories?.value ?? [],
  };

  return (
    <FiltersDialog
      show={show}
      filters={applied}
      onApply={filters => dispatch(storeSelectedFilters(filters))}
      onClose={onClose}
    >
      {({ draft, set, setDraft }) => (
        <>
          <FiltersHeading
            title={i18n.t('my_trainings')}
            hasFilters={hasFilters}
            onReset={() => setDraft({ ...getDefaultFiltersValue(), categories: [] })}
          />
          <SearchFilter value={draft.search} onChange={set('search')} />
          {categories && (
            <MultiSelectFilter
              title={i18n.t('categories').toUpperCase()}
              items={categories.options}
              selectedValues={draft.categories}
              onValueChange={update => set('categories')(update(draft.categories))}
              limit={SHOWN_CATEGORIES}
              showMoreText={i18n.t('see_all_categories', { nb: categories.options.length })}
            />
          )}
          {trainingTypes && (
            <PickerFilter
              title={i18n.t('type').toUpperCase()}
              items={trainingTypes.options}
              selectedValue={draft.trainingType}
              onValueChange={set('trainingType')}
            />
          )}
          {trainingPaths && (
            <PickerFilter
              title={i18n.t('training_path').toUpperCase()}
              items={trainingPaths.options}
              selectedValue={draft.trainingPath}
              onValueChange={set('trainingPath')}
            />
          )}
        </>
      )}
    </FiltersDialog>
  );
}
