import { i18n } from '#/core/i18n/i18n';
import { EmptyContent } from '#/kit/feedback/EmptyContent';

export const StepError = () => <EmptyContent text={i18n.t('something_went_wrong')} iconName="frown-o" />;
