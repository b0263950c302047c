import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { ValidationSlide } from '#/kit/questions/ValidationSlide';
import { nbAnsweredQuestionsGenerator } from '#/modules/learning';

import { isSendingSelector, isUploadingSelector } from '../selectors';

interface QuizValidationSlideProps {
  stepId: number;
  onSubmitCallback: () => void;
}

export function QuizValidationSlide({ stepId, onSubmitCallback }: QuizValidationSlideProps) {
  const progress = useGeneratedSelector(nbAnsweredQuestionsGenerator, { stepId });
  const isSending = useAppSelector(state => isSendingSelector(state, stepId));
  // Sending now would leave the attachment out.
  const isUploading = useAppSelector(state => isUploadingSelector(state, stepId));
  return <ValidationSlide {...progress} isLoading={isSending || isUploading} onPress={onSubmitCallback} />;
}
