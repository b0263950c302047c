import type { QuestionState, QuestionType, SupportedQuestion } from '#/modules/learning';

type ContentByType = { [Question in SupportedQuestion as Question['questionType']]: Question };

export interface QuestionViewProps<Type extends QuestionType> {
  /** The kind of the step. */
  type: string;
  stepState: QuestionState;
  trainingId: number;
  content: ContentByType[Type];
  /** Open questions only, on iOS: the pager is being dragged. */
  isSwiping?: boolean;
}
