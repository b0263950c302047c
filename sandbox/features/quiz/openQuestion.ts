import { uploadedDocument, uploadedFile } from '../../endpoints/uploads';
import { type Fields, optionalText, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import type { MarkingContext, Question, QuestionOptions } from './types';

interface OpenOptions extends QuestionOptions {
  /** In a quiz, an answer that names one of the keywords is right. */
  key?: { keywords: string[]; modelAnswer: string };
  /** What came with the sample answer: attachments, and the trainer's marking if there is one. */
  sampleFields?: {
    mark?: string;
    correction?: string;
    commentary?: string;
    videolink?: string;
    docanswer?: string;
  };
}

const readAttachments = (posted: Fields, { state, learner, isExam }: MarkingContext) => {
  const [video, zip, docanswer] = ['videoanswer', 'customdocanswer', 'docanswer'].map(name =>
    optionalText(posted, name),
  );
  if (!isExam && (video ?? zip ?? docanswer) !== undefined) throw malformed('Only an exam takes attachments');
  const own = <Upload extends { learnerId: number }>(upload: Upload) => {
    if (upload.learnerId !== learner.id) throw malformed('The attachment belongs to another learner');
    return upload;
  };
  return {
    videolink: video && own(uploadedFile(state, video)).url,
    customdocanswer: zip,
    fileurl: zip && own(uploadedFile(state, zip)).url,
    docanswer: docanswer && own(uploadedDocument(state, docanswer)).boxId,
  };
};

export const open = (question: string, { key, sampleFields, ...options }: OpenOptions = {}): Question => {
  const sampleAnswer = options.sampleAnswer ?? { response: key?.modelAnswer ?? '' };
  return {
    type: 'openchoice',
    text: question,
    fields: {},
    ...options,
    sampleAnswer,
    mark(posted, context) {
      const responseuser = text(posted, 'response');
      const extra = posted === sampleAnswer ? sampleFields : undefined;
      const fields = { responseuser, ...readAttachments(posted, context), ...extra };
      if (context.isExam) return { credit: extra?.mark ? Number(extra.mark) / 20 : 'pending', fields };
      if (!key) return { credit: null, fields };
      const isRight = key.keywords.some(keyword => responseuser.toLowerCase().includes(keyword));
      return {
        credit: Number(isRight),
        fields: { ...fields, correction: isRight ? '' : `<p>${key.modelAnswer}</p>` },
      };
    },
  };
};
