import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import type { ListFlags } from '#/core/store/paging';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { FiltersButton } from '#/kit/filters/FiltersButton';
import { Header } from '#/kit/headers/Header';
import { ListFrame } from '#/kit/lists/ListFrame';
import { useListFlags } from '#/kit/lists/useListFlags';
import { isCatalogActivatedSelector } from '#/kit/theme/customization';

import type { DialogVisibility } from './CatalogFiltersDialog';

interface BrowseFrameProps {
  title: string;
  headerLeft?: ReactNode;
  flags: ListFlags;
  /** Keeps the list on screen while it loads. */
  isSearchPending?: boolean;
  onRetry: () => void;
  renderFilters: (visibility: DialogVisibility) => ReactNode;
  sheet: ReactNode;
  children: ReactNode;
}

/** The layout shared by the catalog home and a section's list. */
export function BrowseFrame({
  title,
  headerLeft,
  flags,
  isSearchPending = false,
  onRetry,
  renderFilters,
  sheet,
  children,
}: BrowseFrameProps) {
  const isCatalogActivated = useAppSelector(isCatalogActivatedSelector);
  const { isLoading, isError, isRefreshing, isLoadingMore } = useListFlags(flags);
  const [filtersDialogVisible, setFiltersDialogVisible] = useState(false);
  if (filtersDialogVisible && isLoading) setFiltersDialogVisible(false);
  if (!isCatalogActivated) return <EmptyContent iconName="tome" text={i18n.t('catalog_deactivated')} />;

  const filtersButton = (
    <FiltersButton
      disabled={isLoading || isRefreshing || isLoadingMore}
      onPress={() => setFiltersDialogVisible(!filtersDialogVisible)}
    />
  );
  return (
    <View style={styles.screen}>
      <Header
        title={title.toUpperCase()}
        headerLeft={headerLeft}
        headerRight={isError ? null : filtersButton}
      />
      <View style={styles.body}>
        <ListFrame
          isLoading={isLoading && !isSearchPending}
          isError={isError}
          errorIcon="tome"
          onRetry={onRetry}
        >
          {children}
        </ListFrame>
        {renderFilters({ show: filtersDialogVisible, onClose: () => setFiltersDialogVisible(false) })}
      </View>
      {sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.polarGrey },
  body: { flex: 1 },
});
