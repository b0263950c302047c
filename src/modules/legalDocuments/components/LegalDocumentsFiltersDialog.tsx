import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { DateRangeFilter } from '#/kit/filters/DateRangeFilter';
import { FiltersDialog } from '#/kit/filters/FiltersDialog';
import { FiltersHeading } from '#/kit/filters/FiltersHeading';
import { PickerFilter } from '#/kit/filters/PickerFilter';
import { SearchFilter } from '#/kit/filters/SearchFilter';
import { SelectList } from '#/kit/filters/SelectList';

import { getDefaultFiltersValue, getSortOptions, type LegalDocumentsFilters } from '../filters';
import { filterChoicesSelector, hasFiltersSelector, selectedFiltersValueSelector } from '../selectors';

interface LegalDocumentsFiltersDialogProps {
  show: boolean;
  onApplyFilters: (filters: LegalDocumentsFilters) => void;
  onDismiss: () => void;
}

const PICKERS = [
  { name: 'training', titleKey: 'training' },
  { name: 'trainingPath', titleKey: 'training_path' },
  { name: 'type', titleKey: 'document_type' },
] as const;

export function LegalDocumentsFiltersDialog({
  show,
  onApplyFilters,
  onDismiss,
}: LegalDocumentsFiltersDialogProps) {
  const filters = useAppSelector(selectedFiltersValueSelector);
  const choices = useAppSelector(filterChoicesSelector);
  const hasFilters = useAppSelector(hasFiltersSelector);

  return (
    <FiltersDialog show={show} filters={filters} onApply={onApplyFilters} onClose={onDismiss}>
      {({ draft, set, setDraft }) => (
        <>
          <FiltersHeading
            title={i18n.t('my_legal_documents')}
            hasFilters={hasFilters}
            onReset={() => setDraft(getDefaultFiltersValue())}
          />
          <SearchFilter value={draft.search} onChange={set('search')} />
          <SelectList
            title={i18n.t('sort_by').toUpperCase()}
            items={getSortOptions()}
            selectedValue={draft.sort}
            onValueChange={set('sort')}
          />
          {PICKERS.map(
            ({ name, titleKey }) =>
              choices[name] && (
                <PickerFilter
                  key={name}
                  title={i18n.t(titleKey).toUpperCase()}
                  items={choices[name]}
                  selectedValue={draft[name]}
                  onValueChange={set(name)}
                />
              ),
          )}
          <DateRangeFilter
            title={i18n.t('sending_date').toUpperCase()}
            date={draft.sendingDate}
            setDate={update => set('sendingDate')(update(draft.sendingDate))}
            maximumDate={DateUtils.currentISOMysqlDate()}
          />
        </>
      )}
    </FiltersDialog>
  );
}
