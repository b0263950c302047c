import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { EventBus } from '#/core/services/EventBus';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { type BottomSheetAction, BottomSheetBox } from '#/kit/dialogs/BottomSheetBox';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';
import type { IconName } from '#/kit/theme/Icon';
import { hasAccessToCommunitySelector } from '#/modules/community';

import { favoriteTraining, unfavoriteTraining } from '../../actions';
import {
  isCatalogFavoriteActivatedSelector,
  isCatalogShareActivatedSelector,
} from '../../selectors/switches';
import { trainingSelector } from '../../selectors/training';
import type { LongPressHandler } from './CatalogTrainingCard';

type PressedCard = { trainingId: number; isFavorite: boolean };
type Place = 'home' | 'sectionList';

/** Lets the tab bar disappear before the sheet measures the screen. */
const OPENING_DELAYS = { home: 50, sectionList: 10 };

function useActions(place: Place, card: PressedCard | undefined) {
  const dispatch = useAppDispatch();
  const canFavorite = useAppSelector(isCatalogFavoriteActivatedSelector);
  const canShare = useAppSelector(isCatalogShareActivatedSelector);
  const hasCommunity = Boolean(useAppSelector(hasAccessToCommunitySelector));
  if (!card) return [];

  const { trainingId, isFavorite } = card;
  const [emailIcon, communityIcon]: [IconName, IconName] =
    place === 'home' && hasCommunity ? ['share', 'comment-lines'] : ['comment-lines', 'share'];
  const actions: (BottomSheetAction | false)[] = [
    canFavorite && {
      title: i18n.t(isFavorite ? 'remove_favorite' : 'favorite_training'),
      iconName: 'heart-action',
      onPress: () => dispatch(isFavorite ? unfavoriteTraining(trainingId) : favoriteTraining(trainingId)),
    },
    canShare && {
      title: i18n.t('share_training_email'),
      iconName: emailIcon,
      onPress: () => NavigationService.navigate('CatalogShareTrainingByEmail', { trainingId }),
    },
    canShare &&
      hasCommunity && {
        title: i18n.t('share_training_community'),
        iconName: communityIcon,
        onPress: () => NavigationService.navigate('CatalogShareTrainingOnCommunity', { trainingId }),
      },
  ];
  return actions.filter(action => action !== false);
}

/** The sheet that a long press on a card opens, in place of the tab bar. */
export function useActionsSheet(place: Place) {
  const tabs = useNavigation().getParent();
  const canShare = useAppSelector(isCatalogShareActivatedSelector);
  const sheetRef = useRef<BottomSheetHandle>(null);
  const [card, setCard] = useState<PressedCard>();
  const actions = useActions(place, card);
  const title = useAppSelector(state => card && trainingSelector(state, card.trainingId)?.title);

  const { run: open } = useDebouncedCallback((pressed: PressedCard) => {
    setCard(pressed);
    sheetRef.current?.show();
  }, OPENING_DELAYS[place]);

  useEffect(() => {
    const showTabBar = () => tabs?.setOptions({ tabBarStyle: undefined });
    const subscription = EventBus.subscribe(EventBus.EVENTS.ON_HIDE_BOTTOM_SHEET_ACTIONS, showTabBar);
    return () => {
      EventBus.remove(subscription);
      showTabBar();
    };
  }, [tabs]);

  const onLongPress: LongPressHandler = useCallback(
    (trainingId, isFavorite) => {
      if (place === 'sectionList' && !canShare) return;
      // Left open by a search, it would cover the sheet.
      Keyboard.dismiss();
      tabs?.setOptions({ tabBarStyle: { display: 'none' } });
      open({ trainingId, isFavorite });
    },
    [place, canShare, tabs, open],
  );

  return {
    onLongPress,
    sheet: <BottomSheetBox ref={sheetRef} accessibilityLabel={title} actions={actions} />,
  };
}
