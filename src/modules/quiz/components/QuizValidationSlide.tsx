import { useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { ValidationSlide } from '#/kit/questions/ValidationSlide';
import { nbAnsweredQuestionsGenerator, QUIZ_VALIDATION_LOADING } from '#/modules/learning';

import { isUploadingSelector } from '../selectors';

interface QuizValidationSlideProps {
  stepId: number;
  onSubmitCallback: () => void;
}

export function QuizValidationSlide({ stepId, onSubmitCallback }: QuizValidationSlideProps) {
  const progress = useGeneratedSelector(nbAnsweredQuestionsGenerator, { stepId });
  const isPosting = useFlag(QUIZ_VALIDATION_LOADING);
  // Sending now would leave the attachment out.
  const isUploading = useAppSelector(state => isUploadingSelector(state, stepId));
  return <ValidationSlide {...progress} isLoading={isPosting || isUploading} onPress={onSubmitCallback} />;
}
