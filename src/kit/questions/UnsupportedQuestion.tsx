/*
 * Stands in for a question whose type can't be shown, with a message in a normal card, so it
 * scrolls like other slides.
 */
import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { EmptyContent } from '#/kit/feedback/EmptyContent';

import { QuestionCard } from './QuestionCard';

export const UnsupportedQuestion = ({ width }: { width: number }) => (
  <QuestionCard width={width}>
    <EmptyContent iconName="frown-o" text={i18n.t('question_type_not_supported')} color={colors.ravenGrey} />
  </QuestionCard>
);
