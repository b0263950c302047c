import { memo, type ReactNode, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { Loader } from '#/kit/feedback/Loader';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import type { IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { BottomSheet, type BottomSheetHandle, SHEET_HANDLE_HEIGHT } from './BottomSheet';
import { MENU_ITEM_HEIGHT, MenuItem } from './MenuItem';

export interface BottomSheetAction {
  title?: string;
  iconName?: IconName;
  onPress?: () => void;
  keepVisibleByPressing?: boolean;
  height?: number;
  content?: ReactNode;
  paddingHorizontal?: number;
}

interface BottomSheetBoxProps {
  ref?: Ref<BottomSheetHandle>;
  /** The sheet's name for screen readers. Defaults to "Choose". */
  accessibilityLabel?: string;
  actions?: BottomSheetAction[];
  isLoading?: boolean;
  /** Leaves room for the home indicator. */
  useSafeArea?: boolean;
  paddingHorizontal?: number;
  renderCustomContent?: () => ReactNode;
  scrollable?: boolean;
  /** The height of a sheet with custom content. */
  customPanelHeight?: number;
}

const ACTION_DELAY = 100;
const CLOSE_DELAY = 1000;
const TALL_SHARE = 0.9;
const NO_ACTIONS: BottomSheetAction[] = [];

const getRowsHeight = (actions: BottomSheetAction[]) =>
  actions.length > 0
    ? actions.reduce((sum, { height = MENU_ITEM_HEIGHT }) => sum + height, 0)
    : MENU_ITEM_HEIGHT;

const reportHide = () => EventBus.emit(EventBus.EVENTS.ON_HIDE_BOTTOM_SHEET_ACTIONS);

/** A bottom sheet with a list of actions or custom content. */
export const BottomSheetBox = memo(function BottomSheetBox({
  ref,
  accessibilityLabel = i18n.t('choose'),
  actions = NO_ACTIONS,
  isLoading = false,
  useSafeArea = true,
  paddingHorizontal = metrics.PAGE_PADDING,
  renderCustomContent,
  scrollable = false,
  customPanelHeight = 0,
}: BottomSheetBoxProps) {
  const sheet = useRef<BottomSheetHandle>(null);
  const { bottom } = useSafeAreaInsets();
  const orientation = useScreenOrientation();
  const actionsHeight =
    SHEET_HANDLE_HEIGHT + getRowsHeight(actions) + metrics.GRIDx6 + (useSafeArea ? bottom : 0);

  const show = () => sheet.current?.show();
  const hide = () => sheet.current?.hide();
  useImperativeHandle(ref, () => ({ show, hide }));

  // Close when the device rotates.
  const lastOrientation = useRef(orientation);
  useEffect(() => {
    if (lastOrientation.current === orientation) return;
    lastOrientation.current = orientation;
    const timer = setTimeout(hide, CLOSE_DELAY);
    return () => clearTimeout(timer);
  }, [orientation]);

  // A double tap runs its action once.
  const pendingAction = useRef<ReturnType<typeof setTimeout>>(undefined);
  const press = ({ onPress, keepVisibleByPressing }: BottomSheetAction) => {
    if (!keepVisibleByPressing) hide();
    clearTimeout(pendingAction.current);
    pendingAction.current = setTimeout(() => onPress?.(), ACTION_DELAY);
  };

  const renderContent = () => {
    if (isLoading) {
      return (
        <View style={styles.row}>
          <Loader />
        </View>
      );
    }
    if (renderCustomContent) return renderCustomContent();
    if (actions.length === 0) {
      return (
        <View style={styles.row}>
          <ThemedText align="center" color={colors.baliHaiGrey}>
            {i18n.t('no_action')}
          </ThemedText>
        </View>
      );
    }
    return (
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.list}>
        {actions.map((action, position) => (
          <MenuItem
            key={position}
            title={action.title}
            iconName={action.iconName}
            content={action.content}
            height={action.height}
            paddingHorizontal={action.paddingHorizontal}
            onPress={action.onPress && (() => press(action))}
          />
        ))}
      </ScrollView>
    );
  };
  return (
    <BottomSheet
      ref={sheet}
      accessibilityLabel={accessibilityLabel}
      height={renderCustomContent ? customPanelHeight : actionsHeight}
      tallShare={scrollable ? TALL_SHARE : undefined}
      isElastic={Boolean(renderCustomContent)}
      onHide={reportHide}
    >
      <View style={[styles.content, { paddingHorizontal }]}>{renderContent()}</View>
    </BottomSheet>
  );
});

const styles = StyleSheet.create({
  content: { flex: 1 },
  row: { height: MENU_ITEM_HEIGHT, justifyContent: 'center' },
  list: { paddingVertical: metrics.GRIDx1 },
});
