import { useState } from 'react';
import { RefreshControl as SystemRefreshControl, type RefreshControlProps } from 'react-native';

import { useFocusChange } from '#/core/navigation/useFocusChange';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';
import { useColors } from '#/kit/theme/customization';
import { device } from '#/platform/device';

/** How long a page takes to slide back into view. */
const RETURN_DURATION = 500;

/** Keeps its value while another page covers this one, where iOS ignores the end of a refresh and would spin forever. */
function useValueInView(refreshing: boolean) {
  const [value, setValue] = useState(refreshing);
  const [isInView, setInView] = useState(true);
  const { run, cancel } = useDebouncedCallback(setInView, RETURN_DURATION);
  useFocusChange(isFocused => {
    if (isFocused) return run(true);
    cancel();
    setInView(false);
  });

  if (isInView && value !== refreshing) setValue(refreshing);
  return value;
}

/** The pull to refresh of `ScrollView`, in the company's colour. */
export function RefreshControl({ refreshing, ...props }: RefreshControlProps) {
  const { primary } = useColors();
  const valueInView = useValueInView(refreshing);
  return (
    <SystemRefreshControl
      colors={[primary]}
      tintColor={primary}
      refreshing={device.system === 'ios' ? valueInView : refreshing}
      {...props}
    />
  );
}
