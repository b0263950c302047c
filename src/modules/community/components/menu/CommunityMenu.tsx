import { useDrawerStatus } from '@react-navigation/drawer';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { useModality } from '#/kit/dialogs/useModality';
import { EmptySearch } from '#/kit/feedback/EmptySearch';
import { Loader } from '#/kit/feedback/Loader';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { useDebouncedValue } from '#/kit/forms/useDebouncedValue';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { Separator } from '#/kit/images/Separator';
import { CLOSE_KEYBOARD_ON_DRAG, ScrollView, type ScrollViewHandle } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { refreshMenu } from '../../actions';
import { FLAGS } from '../../constants';
import { updateSearch } from '../../navActions';
import { menuSelector } from '../../selectors/menu';
import { entitiesSelector } from '../../selectors/records';
import { SearchBox } from '../SearchBox';
import { CommunityMenuEntity } from './CommunityMenuEntity';

const SEARCH_DELAY = 700;

/** A closed drawer only slides away: keyboards and screen readers would still visit it. */
const OUT_OF_REACH = { 'aria-hidden': true, ...(device.system === 'web' && { inert: true }) };

function MenuContent({ isShown }: { isShown: boolean }) {
  const dispatch = useAppDispatch();
  const menu = useAppSelector(menuSelector);
  const isRefreshing = useFlag(FLAGS.COMMUNITY_REFRESHING);
  const ref = useModality(isShown && !device.isTablet, NavigationService.closeDrawer);
  const scrollView = useRef<ScrollViewHandle>(null);
  // An iPhone in landscape has the same inset on both sides, wherever its notch is.
  const { left: sideInset } = useSafeAreaInsets();
  const [text, setText] = useState('');
  const search = useDebouncedValue(text, SEARCH_DELAY);

  useEffect(() => {
    dispatch(updateSearch(search.trim()));
  }, [dispatch, search]);

  const changeText = (value: string) => {
    setText(value);
    scrollView.current?.scrollTo({ y: 0, animated: false });
  };

  return (
    <View
      ref={ref}
      collapsable={false}
      role="navigation"
      aria-label={i18n.t('community')}
      {...(!isShown && OUT_OF_REACH)}
      style={[styles.menu, { paddingStart: sideInset }]}
    >
      <StatusBarSpacer color={colors.white} screenOrientation={useScreenOrientation()} safeSpace />
      <SearchBox
        headingType="title1"
        paddingHorizontal={metrics.GRIDx2}
        value={text}
        onChangeText={changeText}
      />
      <Separator color={colors.divider} height={1} />
      <ScrollView
        ref={scrollView}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={CLOSE_KEYBOARD_ON_DRAG}
        refreshing={isRefreshing}
        onRefresh={() => dispatch(refreshMenu())}
        style={styles.menu}
        contentContainerStyle={styles.content}
      >
        {text !== search && <ThemedSpinner size="small" style={styles.spinner} />}
        {menu.map(entity => (
          <CommunityMenuEntity key={entity.entityId} {...entity} />
        ))}
        {menu.length === 0 && <EmptySearch text={i18n.t('no_community_result')} />}
      </ScrollView>
    </View>
  );
}

export function CommunityMenu() {
  const isStored = useAppSelector(state => entitiesSelector(state).lastFetchDate !== null);
  const isLoading = useAppSelector(createFlagSelector(FLAGS.COMMUNITY_LOADING, true)) && !isStored;
  const isError = useFlag(FLAGS.COMMUNITY_ERROR) && !isStored;
  const hasAccess = useFlag(FLAGS.COMMUNITY_HAS_ACCESS);
  const isOpen = useDrawerStatus() === 'open';

  useEffect(() => {
    if (isOpen) Keyboard.dismiss();
  }, [isOpen]);

  if (isError || !hasAccess) return null;
  return isLoading ? <Loader /> : <MenuContent isShown={isOpen || device.isTablet} />;
}

const styles = StyleSheet.create({
  menu: { flex: 1 },
  content: { padding: metrics.GRIDx1 },
  spinner: { margin: metrics.GRIDx2 },
});
