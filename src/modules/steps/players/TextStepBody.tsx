import { useGeneratedSelector } from '#/core/store/hooks';
import { type StepBodyProps, textStepGenerator } from '#/modules/learning';

import { ReadingPage, ReadingText } from '../components/ReadingPage';

export function TextStepBody({ stepId }: StepBodyProps) {
  const content = useGeneratedSelector(textStepGenerator, { stepId });
  if (!content) return null;
  return (
    <ReadingPage>
      <ReadingText html={content.text} />
    </ReadingPage>
  );
}
