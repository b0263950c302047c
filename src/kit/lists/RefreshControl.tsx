import { RefreshControl as SystemRefreshControl, type RefreshControlProps } from 'react-native';

import { useColors } from '#/kit/theme/customization';

/** Pull to refresh, for the `refreshControl` of any list or scroll view. */
export function RefreshControl(props: RefreshControlProps) {
  const { primary } = useColors();
  return <SystemRefreshControl colors={[primary]} tintColor={primary} {...props} />;
}
