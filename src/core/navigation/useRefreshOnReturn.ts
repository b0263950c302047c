import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Runs `refresh` when the learner comes back from a screen opened above this one. */
export const useRefreshOnReturn = (refresh: () => void) => {
  const navigation = useNavigation();
  const onReturn = useEffectEvent(refresh);
  useEffect(() => {
    // A focus event carries no cause: only one that follows a blur is a return.
    let wasCovered = false;
    const subscriptions = [
      navigation.addListener('blur', () => (wasCovered = true)),
      navigation.addListener('focus', () => wasCovered && onReturn()),
    ];
    return () => subscriptions.forEach(unsubscribe => unsubscribe());
  }, [navigation]);
};
