import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

import { device } from '#/platform/device';

/** Whether a screen reader is on. Browsers don't tell, so there it is always false. */
export function useScreenReader() {
  const [isOn, setOn] = useState(false);
  useEffect(() => {
    if (device.system === 'web') return;
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setOn);
    void AccessibilityInfo.isScreenReaderEnabled().then(setOn);
    return () => subscription.remove();
  }, []);
  return isOn;
}
