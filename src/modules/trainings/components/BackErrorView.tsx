import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ErrorView } from '#/kit/feedback/ErrorView';
import type { IconName } from '#/kit/theme/Icon';

interface BackErrorViewProps {
  text?: string;
  iconName?: IconName;
}

export function BackErrorView({
  text = i18n.t('something_went_wrong'),
  iconName = 'frown-o',
}: BackErrorViewProps) {
  return (
    <ErrorView
      text={text}
      iconName={iconName}
      buttonText={i18n.t('back')}
      onPress={NavigationService.goBack}
    />
  );
}
