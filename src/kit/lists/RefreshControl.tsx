import { RefreshControl as SystemRefreshControl, type RefreshControlProps } from 'react-native';

import { useColors } from '#/kit/theme/customization';

/** The pull to refresh of `ScrollView`, in the company's colour. */
export function RefreshControl(props: RefreshControlProps) {
  const { primary } = useColors();
  return <SystemRefreshControl colors={[primary]} tintColor={primary} {...props} />;
}
