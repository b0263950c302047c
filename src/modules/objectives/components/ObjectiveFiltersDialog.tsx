import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { DateRangeFilter } from '#/kit/filters/DateRangeFilter';
import { FiltersDialog } from '#/kit/filters/FiltersDialog';
import { FilterSection } from '#/kit/filters/FilterSection';
import { FiltersHeading } from '#/kit/filters/FiltersHeading';
import { RangeSliderFilter } from '#/kit/filters/RangeSliderFilter';
import { SearchFilter } from '#/kit/filters/SearchFilter';
import { CheckboxWithLabel } from '#/kit/forms/CheckboxWithLabel';

import { getDefaultFiltersValue, type ObjectivesFilters } from '../filters';
import {
  filtersOptionsSelector,
  hasFiltersSelector,
  isGamificationActivatedSelector,
  selectedFiltersValueSelector,
} from '../selectors';

interface ObjectiveFiltersDialogProps {
  show: boolean;
  onApply: (filters: ObjectivesFilters) => void;
  onClose: () => void;
}

const DATE_RANGES = [
  { name: 'startDate', titleKey: 'start_date' },
  { name: 'endDate', titleKey: 'end_date' },
] as const;

export function ObjectiveFiltersDialog({ show, onApply, onClose }: ObjectiveFiltersDialogProps) {
  const filters = useAppSelector(selectedFiltersValueSelector);
  const hasFilters = useAppSelector(hasFiltersSelector);
  const { maxPoints } = useAppSelector(filtersOptionsSelector);
  const isGamificationActivated = useAppSelector(isGamificationActivatedSelector);

  const apply = (draft: ObjectivesFilters) =>
    onApply(draft.gamification ? draft : { ...draft, xp: getDefaultFiltersValue().xp });

  return (
    <FiltersDialog show={show} filters={filters} onApply={apply} onClose={onClose}>
      {({ draft, set, setDraft }) => (
        <>
          <FiltersHeading
            title={i18n.t('search')}
            hasFilters={hasFilters}
            onReset={() => setDraft(getDefaultFiltersValue())}
          />
          <SearchFilter value={draft.search} onChange={set('search')} />
          {DATE_RANGES.map(({ name, titleKey }) => (
            <DateRangeFilter
              key={name}
              title={i18n.t(titleKey).toUpperCase()}
              date={draft[name]}
              setDate={update => set(name)(update(draft[name]))}
              placeholderKeyFrom="all"
              placeholderKeyTo="all"
              allowOneDayRange
            />
          ))}
          {isGamificationActivated && (
            <FilterSection title={i18n.t('gamification').toUpperCase()}>
              <CheckboxWithLabel
                size={16}
                label={i18n.t('with_experience_points')}
                selected={draft.gamification}
                onPress={() => set('gamification')(!draft.gamification)}
              />
            </FilterSection>
          )}
          {draft.gamification && maxPoints !== undefined && (
            <RangeSliderFilter
              title={i18n.t('experience_points').toUpperCase()}
              min={0}
              max={maxPoints}
              range={draft.xp}
              setRange={set('xp')}
              displayRange={false}
              displayRangeInputs
            />
          )}
        </>
      )}
    </FiltersDialog>
  );
}
