import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { DateRangeFilter, type DateRangeValue } from '#/kit/filters/DateRangeFilter';
import { FilterSection } from '#/kit/filters/FilterSection';
import { FiltersHeading } from '#/kit/filters/FiltersHeading';
import { KeywordsFilter } from '#/kit/filters/KeywordsFilter';
import { MultiSelectFilter } from '#/kit/filters/MultiSelectFilter';
import { PickerFilter } from '#/kit/filters/PickerFilter';
import { RangeSliderFilter } from '#/kit/filters/RangeSliderFilter';
import { SelectList } from '#/kit/filters/SelectList';
import { CheckboxWithLabel } from '#/kit/forms/CheckboxWithLabel';
import { Separator } from '#/kit/images/Separator';
import { metrics } from '#/kit/theme/metrics';
import type { TextKey } from '#/translations/table';

import type { CatalogFilters } from '../../filters';
import type { CatalogFiltersForm } from '../../selectors/filters';

interface FieldsProps {
  form: CatalogFiltersForm;
  draft: CatalogFilters;
  set: <Name extends keyof CatalogFilters>(name: Name) => (value: CatalogFilters[Name]) => void;
}

const OPTIONS_LIMIT = 5;
const SKILLS_LIMIT = 6;

const titleOf = (key: TextKey) => i18n.t(key).toUpperCase();

const Line = () => <Separator color={colors.catskillWhite} height={1} style={styles.line} />;

/** A responder callback, because it also reports a mouse. It never claims the touch. */
const closeDropdowns = () => {
  EventBus.emit(EventBus.EVENTS.CLOSE_DROPDOWN_LIST);
  return false;
};

function IdsField({
  form,
  draft,
  set,
  name,
  title,
  showMore,
}: FieldsProps & { name: 'followedByMyGroups' | 'categories'; title: TextKey; showMore: TextKey }) {
  const options = form[name]?.options;
  if (!options) return null;
  return (
    <>
      <Line />
      <MultiSelectFilter
        title={titleOf(title)}
        items={options}
        selectedValues={draft[name]}
        onValueChange={update => set(name)(update(draft[name]))}
        limit={OPTIONS_LIMIT}
        showMoreText={i18n.t(showMore, { nb: options.length })}
        showLessText={i18n.t('show_less')}
      />
    </>
  );
}

function NamesField({
  form,
  draft,
  set,
  name,
  limit,
}: FieldsProps & { name: 'keywords' | 'skills'; limit?: number }) {
  const options = form[name]?.options;
  if (!options) return null;
  return (
    <>
      <Line />
      <KeywordsFilter
        title={i18n.t(name)}
        items={options}
        selectedValues={draft[name]}
        onValueChange={update => set(name)(update(draft[name]))}
        limit={limit}
        showMoreText={i18n.t('see_all_skills', { nb: options.length })}
        showLessText={i18n.t('show_less')}
        resetTitle={i18n.t('reset_all_selected_keywords')}
      />
    </>
  );
}

function PickerField({
  form,
  draft,
  set,
  name,
  title,
}: FieldsProps & { name: 'type' | 'sessionLocation' | 'sessionLanguage'; title: TextKey }) {
  const options = form[name]?.options;
  if (!options) return null;
  return (
    <PickerFilter
      title={titleOf(title)}
      items={options}
      selectedValue={draft[name]}
      onValueChange={set(name)}
    />
  );
}

const toDate = (value: Date | string) => (value ? new Date(value) : '');

function SessionDateField({ form, draft, set }: FieldsProps) {
  if (!form.sessionDate) return null;
  const range: DateRangeValue = { from: toDate(draft.sessionDate.from), to: toDate(draft.sessionDate.to) };
  return (
    <DateRangeFilter
      title={titleOf('session_date')}
      date={range}
      setDate={update => set('sessionDate')(update(range))}
    />
  );
}

function CertifyingFilter({ isSelected, onPress }: { isSelected: boolean; onPress: () => void }) {
  return (
    <FilterSection title={titleOf('certifying_trainings')}>
      <CheckboxWithLabel
        label={i18n.t('certifying_trainings')}
        size={metrics.GRIDx3 + 3}
        selected={isSelected}
        onPress={onPress}
      />
    </FilterSection>
  );
}

export function FilterFields({ onReset, ...fields }: FieldsProps & { onReset?: () => void }) {
  const { form, draft, set } = fields;
  return (
    <>
      <View onStartShouldSetResponderCapture={closeDropdowns}>
        {onReset && <FiltersHeading hasFilters onReset={onReset} />}
        <SelectList
          title={titleOf('sort_by')}
          items={form.sort.options}
          selectedValue={draft.sort}
          onValueChange={set('sort')}
          showAsRadioButtons
        />
        <IdsField
          {...fields}
          name="followedByMyGroups"
          title="followed_by_groups"
          showMore="see_all_groups"
        />
        <IdsField {...fields} name="categories" title="categories" showMore="see_all_categories" />
      </View>
      <NamesField {...fields} name="keywords" />
      <NamesField {...fields} name="skills" limit={SKILLS_LIMIT} />
      <Line />
      <View style={(form.keywords || form.skills) && styles.roomForDropdown}>
        <PickerField {...fields} name="type" title="type" />
        <SessionDateField {...fields} />
        <PickerField {...fields} name="sessionLocation" title="location" />
        <PickerField {...fields} name="sessionLanguage" title="session_language" />
        {form.price && (
          <RangeSliderFilter
            title={titleOf('price')}
            min={form.price.minTrainingPrice}
            max={form.price.maxTrainingPrice}
            range={draft.price}
            setRange={set('price')}
          />
        )}
        <CertifyingFilter
          isSelected={Boolean(draft.certifying)}
          onPress={() => set('certifying')(draft.certifying ? 0 : 1)}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  line: { marginHorizontal: -metrics.PAGE_PADDING, marginBottom: metrics.GRIDx4 },
  // The open list of the last keyword filter lies over this block and must fit in the scroll view.
  roomForDropdown: { minHeight: 5 * metrics.GRIDx10 },
});
